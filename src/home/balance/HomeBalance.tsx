import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AccountHero } from '@/portfolio/worth/AccountHero';
import { useAccountWorth } from '@/portfolio/worth/useAccountWorth';
import { AccentButton } from '@/ui/controls/AccentButton';
import { DepositLine } from './DepositLine';

/** What the user owns. */
export function HomeBalance({ onAddFunds }: { onAddFunds: () => void }) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.balance}>
      <AccountHero {...useAccountWorth()}>
        <AccentButton
          title={t('home.addFunds')}
          onPress={onAddFunds}
          height={38}
          style={styles.addFunds}
        />
      </AccountHero>
      <DepositLine />
    </View>
  );
}

const styles = StyleSheet.create({
  balance: { gap: 8, paddingHorizontal: 16 },
  addFunds: { paddingHorizontal: 16 },
});
