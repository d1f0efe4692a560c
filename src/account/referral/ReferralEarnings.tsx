import type { Referral } from '@contract/backend';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { claimReferralRewards } from '@/auth/profile/referral';
import { attempt } from '@/core/attempt';
import { haptics } from '@/platform/haptics';
import { fmtUsdc } from '@/portfolio/figureText';
import { AlertText } from '@/ui/AlertText';
import { AccentButton } from '@/ui/controls/AccentButton';
import { DarkButton } from '@/ui/controls/DarkButton';
import { useAction } from '@/ui/controls/useAction';
import { FieldRow } from '@/ui/figures/FieldRow';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useNow } from '@/venue/screen/useNow';
import { claimButtonState } from './claimButtonState';
import { ClaimSheet } from './ClaimSheet';
import { referralFailure } from './referralFailure';
import { referralStyles } from './referralStyles';
import { amountOf } from './referralUnlockCard';

interface ReferralEarningsProps {
  summary: Referral;
  /** It is being read again. */
  isReading: boolean;
  onRead: () => void;
}

export function ReferralEarnings({ summary, isReading, onRead }: ReferralEarningsProps) {
  const { t } = useTranslation('qel');
  const [isSheetOpen, setIsSheetOpen] = useState(false);
  const { payoutsEnabled, lastClaim, rewards } = summary;
  const pending = rewards && amountOf(rewards.pending);
  const available = rewards && amountOf(rewards.available);
  const paid = rewards && amountOf(rewards.paid);
  const total = rewards && pending! + available! + paid!;
  const nowMs = useNow();
  const state = claimButtonState({ payoutsEnabled, lastClaim, claimableUsd: pending ?? 0, nowMs });
  const claim = useAction(async () => {
    await claimReferralRewards(lastClaim);
    attempt(haptics.success);
    setIsSheetOpen(false);
  });
  const failure =
    claim.error === null ? null : referralFailure(claim.error, t, t('growth.claimFailedFallback'));
  return (
    <View style={referralStyles.card}>
      <View>
        <QText size={13} color={qel.sub}>
          {t('growth.totalEarned', { currency: rewards?.currency || 'USDC' })}
        </QText>
        <QText size={28} weight="semi" numberOfLines={1} adjustsFontSizeToFit>
          {fmtUsdc(total)}
        </QText>
      </View>
      <View style={{ gap: 6 }}>
        <FieldRow name={t('growth.claimable')} value={fmtUsdc(pending)} />
        <FieldRow name={t('growth.pendingPayout')} value={fmtUsdc(available)} />
        <FieldRow name={t('growth.paid')} value={fmtUsdc(paid)} />
      </View>
      {state.kind === 'hidden' && (
        <QText size={13} color={qel.sub}>
          {t('growth.payoutsSoon')}
        </QText>
      )}
      {state.kind === 'processing' && (
        <DarkButton title={t('growth.claimProcessing')} height={44} disabled />
      )}
      {state.kind === 'cooldown' && (
        <DarkButton
          title={t('growth.claimCooldown', { hours: state.hoursLeft })}
          height={44}
          disabled
        />
      )}
      {state.kind === 'claim' && (
        <AccentButton
          title={t('growth.claim')}
          height={44}
          disabled={!state.enabled}
          onPress={() => {
            claim.reset();
            onRead();
            setIsSheetOpen(true);
          }}
        />
      )}
      {state.kind === 'claim' && !state.enabled && (
        <QText size={12} color={qel.sub}>
          {t('growth.claimMinNote')}
        </QText>
      )}
      {failure !== null && !isSheetOpen && <AlertText size={13}>{failure}</AlertText>}
      <ClaimSheet
        open={isSheetOpen}
        onClose={() => setIsSheetOpen(false)}
        amount={pending ?? 0}
        isCurrent={!isReading}
        canClaim={state.kind === 'claim' && state.enabled}
        isClaiming={claim.busy}
        failure={failure}
        onConfirm={() => void claim.run()}
      />
    </View>
  );
}
