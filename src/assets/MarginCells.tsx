import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useWalletKind } from '@/auth/wallet/walletKind';
import type { EarnAccount } from '@/funds/earn/figures/useEarnAccount';
import { shownChange } from '@/lib/numberFormat';
import { availableCents } from '@/lib/usdcAmount';
import { useAccountLive } from '@/portfolio/account/useAccountLive';
import { fmtUsdc, HIDDEN_MONEY } from '@/portfolio/figureText';
import { useSpotSwitchView } from '@/spot/flags/useSpotFlags';
import { SpotUsdcSplit } from '@/spot/holdings/SpotUsdcSplit';
import { gainColor } from '@/ui/changeColor';
import type { LoadPhase } from '@/ui/loading/loadPhase';
import { SkelText } from '@/ui/loading/SkelText';
import { QText } from '@/ui/QText';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import { spotPerpTransferOffered, type AccountMode } from '@/venue/account/mode/accountMode';

const MAY_SPLIT: readonly AccountMode[] = ['standard', 'new', 'unknown'];

interface MarginCellsProps {
  margin: UnifiedMargin;
  earn: EarnAccount;
  wallet: string | null;
  /** Of all figures of the account. */
  phase: LoadPhase;
  hidden: boolean;
  /** Null for an account that does not keep spot and perpetuals apart. */
  onTransfer: (() => void) | null;
}

/** Drawn again with every mark of an open position. */
export function MarginCells({ margin, earn, wallet, phase, hidden, onTransfer }: MarginCellsProps) {
  const { t } = useTranslation('qel');
  const { equity, unrealized, available, walletBalance, held } = useAccountLive(margin);
  const { model } = margin.balances;
  const isExternal = useWalletKind() === 'external';
  const isSpotOn = useSpotSwitchView();
  const hasSplit = isExternal || isSpotOn;
  const cell = { phase, hidden };
  return (
    <View style={styles.cells}>
      <View style={styles.row}>
        <MoneyCell {...cell} label={t('assets.marginBalance')} amount={equity} isOld={held} />
        <MoneyCell
          {...cell}
          label={t('assets.unrealizedPnl')}
          amount={unrealized && shownChange(unrealized)}
          isProfit
          isOld={held}
        />
      </View>
      <View style={styles.row}>
        <MoneyCell
          {...cell}
          label={t('assets.availableForWithdrawal')}
          // As everywhere else: no cent more than there is.
          amount={available && availableCents(available)}
          isOld={held}
        />
        {earn.isOn && (
          <MoneyCell
            {...cell}
            label={t('assets.earnBalance')}
            amount={earn.supplied}
            isOld={earn.isError}
          />
        )}
      </View>
      {hasSplit && spotPerpTransferOffered(model) ? (
        <SpotUsdcSplit
          walletAddress={wallet}
          futuresBalance={walletBalance}
          isFuturesOld={held}
          hidden={hidden}
          onTransfer={onTransfer ?? undefined}
        />
      ) : (
        // Until it is known: the positions below must not move under a thumb that is on its way.
        hasSplit !== false && MAY_SPLIT.includes(model) && <View style={styles.split} />
      )}
    </View>
  );
}

interface MoneyCellProps {
  label: string;
  amount: number | null;
  isProfit?: boolean;
  /** It could not be read again. */
  isOld?: boolean;
  phase: LoadPhase;
  hidden: boolean;
}

function MoneyCell({
  label,
  amount,
  isProfit = false,
  isOld = false,
  phase,
  hidden,
}: MoneyCellProps) {
  const isAwaited = amount === null && !hidden;
  const color = isProfit && !hidden ? gainColor(amount ?? 0) : qel.text;
  return (
    <View style={styles.cell}>
      <QText
        size={11}
        color={qel.sub}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.75}
      >
        {label}
      </QText>
      {isAwaited && phase === 'placeholder' ? (
        <SkelText size={13} chars={7} tone="card" />
      ) : isAwaited && phase === 'quiet' ? (
        <View style={styles.blank} />
      ) : (
        <QText size={13} weight="med" color={isOld ? qel.sub : color} numberOfLines={1}>
          {hidden ? HIDDEN_MONEY : fmtUsdc(amount)}
        </QText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  cells: { gap: 12 },
  row: { flexDirection: 'row', gap: 12 },
  cell: { flex: 1, gap: 2 },
  blank: { height: textLineHeight(13) },
  split: { height: textLineHeight(11) + 2 + textLineHeight(14) },
});
