import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { explainBodyKey, explainTitleKey, type ExplainedTopic } from '@/i18n/keyFamilies';
import { AccentButton } from '@/ui/controls/AccentButton';
import { QText } from '@/ui/QText';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { qel } from '@/ui/tokens';

interface OptionExplainerProps {
  topic: ExplainedTopic;
  open: boolean;
  onClose: () => void;
}

/** Tells what an option of the ticket does. */
export function OptionExplainer({ topic, open, onClose }: OptionExplainerProps) {
  const { t } = useTranslation('qel');
  return (
    <SheetShell open={open} onClose={onClose}>
      <View style={styles.sheet}>
        <QText size={17} weight="semi">
          {t(explainTitleKey(topic))}
        </QText>
        <QText size={13} color={qel.sub} style={styles.body}>
          {t(explainBodyKey(topic))}
        </QText>
        <AccentButton title={t('orderForm.ok')} height={44} onPress={onClose} />
      </View>
    </SheetShell>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: 12 },
  body: { lineHeight: 20, marginBottom: 4 },
});
