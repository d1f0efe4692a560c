import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { CopyIconButton } from '@/ui/controls/CopyIconButton';
import { SkelText } from '@/ui/loading/SkelText';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface DetailRowProps {
  name: string;
  value: string;
  color?: string;
  canCopy?: boolean;
  /** The value is on its way. */
  isPending?: boolean;
}

export function DetailRow({
  name,
  value,
  color,
  canCopy = false,
  isPending = false,
}: DetailRowProps) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.row}>
      <QText size={13} color={qel.sub} style={styles.name}>
        {name}
      </QText>
      {isPending ? (
        <SkelText width={96} size={13} />
      ) : (
        <View style={styles.value}>
          <QText size={13} color={color} numberOfLines={1} adjustsFontSizeToFit style={styles.text}>
            {value}
          </QText>
          {canCopy && <CopyIconButton value={value} label={t('positionShare.copy')} size={14} />}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12, paddingVertical: 5 },
  name: { flex: 1, minWidth: '30%' },
  value: { maxWidth: '70%', flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { flexShrink: 1, textAlign: 'right' },
});
