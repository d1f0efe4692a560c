import type { DepositArrival } from '@contract/backend';
import { useTranslation } from 'react-i18next';
import { useIsWalletAsked } from '@/auth/externalWallet/externalSignRequests';
import { useApprovalText } from '@/auth/externalWallet/walletApproval';
import { ExplorerLink } from '@/ui/figures/ExplorerLink';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import {
  arrivalBodyLine,
  arrivalNeedsDeviceSignature,
  arrivalStateKey,
  arrivalStateTone,
  maySign,
  type ArrivalTone,
  type SignPhase,
} from '../arrivals/arrivalState';
import { onrampOrderStateText } from '../arrivals/onrampOrderState';
import { formatDepositCashUsd } from '../cash/depositCashAmount';
import type { DepositRow } from './depositRows';
import { HistoryRow } from './HistoryRow';

const TONE_COLORS: Record<ArrivalTone, string> = {
  positive: qel.up,
  negative: qel.down,
  action: qel.accent,
  pending: qel.sub,
};

interface DepositRowViewProps {
  row: DepositRow;
  phase: SignPhase;
  /** Has the signature made that the row waits for. */
  onSign: () => void;
  /** What has reached Spot can be traded with already. */
  hasOneBalance: boolean;
}

export function DepositRowView({ row, phase, onSign, hasOneBalance }: DepositRowViewProps) {
  const { t } = useTranslation('qel');
  const approvalText = useApprovalText();
  const isWalletAsked = useIsWalletAsked();
  switch (row.kind) {
    case 'arrival': {
      const { arrival } = row;
      const { amountUsdc, txHash, source } = arrival;
      const canSign = maySign(phase) && arrivalNeedsDeviceSignature(arrival);
      const state = arrivalStateKey(arrival, phase);
      const waitsForWallet =
        state === 'approval.cta' || (isWalletAsked && state === 'deposit.stateApproving');
      return (
        <HistoryRow
          title={`+${amountUsdc} USDC`}
          at={row.at}
          detail={`${txHash.slice(0, 10)}…`}
          tags={['ARBITRUM', ...(source === 'card' ? [t('deposit.badgeCard')] : [])]}
          state={waitsForWallet ? approvalText : t(state)}
          stateColor={TONE_COLORS[arrivalStateTone(arrival, phase)]}
          onPress={canSign ? onSign : undefined}
        >
          <ExplorerLink kind="arbitrum" hash={txHash} />
          <Explanation arrival={arrival} />
        </HistoryRow>
      );
    }
    case 'venue': {
      const { amountUsdc, venueHash, sourceAddress, balance } = row.deposit;
      const isSpot = balance === 'spot' && !hasOneBalance;
      return (
        <HistoryRow
          title={`+${amountUsdc} USDC`}
          at={row.at}
          detail={t('deposit.fromAddress', {
            head: sourceAddress.slice(0, 8),
            tail: sourceAddress.slice(-4),
          })}
          tags={['HYPERLIQUID']}
          state={t(isSpot ? 'deposit.stateSpotToFutures' : 'deposit.stateCredited')}
          stateColor={isSpot ? qel.accent : qel.up}
        >
          <ExplorerLink kind="hl" hash={venueHash} />
        </HistoryRow>
      );
    }
    case 'order': {
      const { amountUsd } = row.order;
      const amount = amountUsd ? ` ${formatDepositCashUsd(amountUsd)}` : '';
      return (
        <HistoryRow
          title={t('deposit.cashRowTitle') + amount}
          at={row.at}
          state={onrampOrderStateText(row.order, t)}
          stateColor={qel.sub}
        />
      );
    }
  }
}

function Explanation({ arrival }: { arrival: DepositArrival }) {
  const { t } = useTranslation('qel');
  const line = arrivalBodyLine(arrival);
  // Case by case: each text takes values of its own.
  const text = () => {
    switch (line?.key) {
      case 'deposit.previousWalletLandedPartial':
        return t(line.key, line.values);
      case 'deposit.previousWalletOnVenueStrandedBody':
        return t(line.key, line.values);
      case 'deposit.previousWalletSendPendingBody':
        return t(line.key);
    }
  };
  return (
    line && (
      <QText size={12} color={qel.sub}>
        {text()}
      </QText>
    )
  );
}
