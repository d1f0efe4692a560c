import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import { Touchable } from '@/ui/controls/Touchable';
import { BackButton } from '@/ui/frame/BackButton';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { HEADER_MIN_HEIGHT } from '@/ui/frame/QelHeader';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface WithdrawHeaderProps {
  title: string;
  hasCoin: boolean;
  onBack: () => void;
}

export function WithdrawHeader({ title, hasCoin, onBack }: WithdrawHeaderProps) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.header}>
      <BackButton onPress={onBack} />
      <View style={styles.title}>
        {hasCoin && <AssetLogo symbol="USDC" size={22} />}
        <QText size={17} weight="semi" role="heading" numberOfLines={1}>
          {title}
        </QText>
      </View>
      <Touchable
        role="button"
        aria-label={t('withdraw.history')}
        hitSlop={12}
        onPress={() => pushGuarded('/qwithdraw-history')}
      >
        <Ionicons name="time-outline" size={22} color={qel.text} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: HEADER_MIN_HEIGHT,
    paddingHorizontal: 16,
  },
  title: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
