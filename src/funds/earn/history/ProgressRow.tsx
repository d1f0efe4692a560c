import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { useAwaitedApproval } from '@/auth/externalWallet/walletApproval';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { EarnProgress } from '../action/earnProgress';
import { earnFailure } from '../action/submitEarnAction';
import { fmtEarnUsdc } from '../figures/earnFormats';
import { EarnUnconfirmedError } from '../lending/earnErrors';
import { earnRowStyles } from './earnRowStyles';

interface ProgressRowProps {
  progress: EarnProgress;
  onDismiss: () => void;
}

/** The latest request, for as long as the ledger doesn't tell of it. A tap takes it away. */
export function ProgressRow({ progress, onDismiss }: ProgressRowProps) {
  const { t } = useTranslation('qel');
  const { op, amount, step, status, failure } = progress;
  const isRunning = status === 'running';
  const approval = useAwaitedApproval();

  function statusText() {
    if (status === 'done') return t('earn.step_confirming');
    if (isRunning && approval) return approval;
    if (isRunning) return step ? t(`earn.step_${step}`) : t(`earn.processing_${op}`);
    const why = earnFailure(failure, t);
    // It may have gone through.
    if (failure instanceof EarnUnconfirmedError) return why;
    return `${t('earn.failedTapDismiss')} · ${why}`;
  }

  return (
    <Touchable
      role={isRunning ? undefined : 'button'}
      disabled={isRunning}
      onPress={onDismiss}
      style={earnRowStyles.row}
      testID="earn-progress"
    >
      <View aria-live="polite" collapsable={false} style={earnRowStyles.facts}>
        <QText size={14} weight="med">
          {t(`earn.${op}`)}
        </QText>
        <QText size={12} color={status === 'failed' ? qel.down : qel.accent}>
          {statusText()}
        </QText>
      </View>
      <QText size={14} weight="med">
        {amount === 'all' ? t('earn.flexible') : `${fmtEarnUsdc(Number(amount))} USDC`}
      </QText>
    </Touchable>
  );
}
