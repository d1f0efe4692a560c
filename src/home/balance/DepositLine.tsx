import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useApprovalText } from '@/auth/externalWallet/walletApproval';
import { useHideBalance } from '@/portfolio/balances/hideBalance';
import { fmtUsdc, HIDDEN_MONEY } from '@/portfolio/figureText';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useDepositOnTheWay } from './useDepositOnTheWay';

/** Tells of money on its way into the account, and leads to its history. */
export function DepositLine() {
  const { t } = useTranslation('qel');
  const deposit = useDepositOnTheWay();
  const approval = useApprovalText();
  const [hidden] = useHideBalance();
  if (!deposit) return null;

  const money = (usdc: number) => (hidden ? HIDDEN_MONEY : fmtUsdc(usdc));
  const amount = money(deposit.usdc);
  const words = () => {
    switch (deposit.kind) {
      case 'toApprove':
        return `${amount} USDC · ${approval}`;
      case 'arriving':
        return t('home.depositArriving', { amount });
      case 'belowMinimum':
        return t('home.depositBelowMinimum', {
          amount,
          missing: money(deposit.missingUsdc),
          min: deposit.minUsdc,
        });
    }
  };
  return (
    <Touchable
      role="button"
      onPress={() => pushGuarded('/qdeposit-history')}
      hitSlop={6}
      style={styles.line}
    >
      <Ionicons name="arrow-down" size={14} color={qel.accent} aria-hidden />
      <AmountInWords amount={`${amount} USDC`}>{words()}</AmountInWords>
      <Ionicons name="chevron-forward" size={12} color={qel.sub} aria-hidden />
    </Touchable>
  );
}

interface AmountInWordsProps {
  amount: string;
  children: string;
}

/** A sentence whose amount stands out, wherever a language puts it. */
function AmountInWords({ amount, children: sentence }: AmountInWordsProps) {
  const at = sentence.indexOf(amount);
  return (
    <QText size={12} color={qel.sub} numberOfLines={2} style={styles.words}>
      {at < 0 ? (
        sentence
      ) : (
        <>
          {sentence.slice(0, at)}
          <QText size={12} weight="med">
            {amount}
          </QText>
          {sentence.slice(at + amount.length)}
        </>
      )}
    </QText>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 5 },
  words: { flexShrink: 1 },
});
