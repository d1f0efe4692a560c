import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { REFERRAL_CODE_ENTRY_ROUTE, useHomeBanner } from '@/portfolio/banner/useHomeBanner';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

const ASKS = {
  invite: { text: 'home.promoInviteFriends', label: 'home.join', href: '/qelreferral' },
  enterCode: {
    text: 'home.promoEnterCode',
    label: 'home.enter',
    href: REFERRAL_CODE_ENTRY_ROUTE,
  },
} as const;

export function HomeBanner() {
  const { t } = useTranslation('qel');
  const { text, label, href } = ASKS[useHomeBanner()];
  return (
    <Touchable
      role="button"
      onPress={() => pushGuarded(href)}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <Ionicons name="gift-outline" size={20} color={qel.accent} aria-hidden />
      <QText size={12} numberOfLines={3} style={styles.text}>
        {t(text)}
      </QText>
      <View style={styles.label}>
        <QText size={12} weight="med">
          {t(label)}
        </QText>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: {
    minHeight: 52, // two lines: what stands below stays where it is, whichever sentence it is
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginHorizontal: 16,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderRadius: 12,
    backgroundColor: qel.card,
  },
  pressed: { opacity: 0.7 },
  text: { flex: 1 },
  label: { paddingHorizontal: 12, paddingVertical: 5, borderRadius: 6, backgroundColor: qel.input },
});
