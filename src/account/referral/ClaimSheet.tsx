import type { Referral } from '@contract/backend';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { claimReferralRewards } from '@/auth/profile/referral';
import { attempt } from '@/core/attempt';
import { haptics } from '@/platform/haptics';
import { AccentButton } from '@/ui/controls/AccentButton';
import { useAction } from '@/ui/controls/useAction';
import { SheetForm } from '@/ui/frame/SheetForm';
import { LiveValue } from '@/ui/loading/LiveValue';
import { QText } from '@/ui/QText';
import { SheetModal } from '@/ui/sheets/SheetModal';
import { qel } from '@/ui/tokens';
import { referralFailure } from './referralFailure';
import { usdcText } from './usdcText';

interface ClaimFormProps {
  amount: number;
  /** False while the amount is being read again. */
  isCurrent: boolean;
  lastClaim: Referral['lastClaim'];
  canClaim: boolean;
  onClose: () => void;
}

export const ClaimSheet = ({ open, ...form }: ClaimFormProps & { open: boolean }) => (
  <SheetModal open={open} onClose={form.onClose}>
    <ClaimForm {...form} />
  </SheetModal>
);

function ClaimForm({ amount, isCurrent, lastClaim, canClaim, onClose }: ClaimFormProps) {
  const { t } = useTranslation('qel');
  const claim = useAction(async () => {
    await claimReferralRewards(lastClaim);
    attempt(haptics.success);
    onClose();
  });
  return (
    <SheetForm
      title={t('growth.claimSheetTitle')}
      foot={
        <AccentButton
          title={t('growth.claimConfirm')}
          height={48}
          disabled={!canClaim && !claim.busy}
          busy={claim.busy}
          busyTitle={t('growth.claimProcessing')}
          onPress={() => void claim.run()}
        />
      }
    >
      <View style={styles.row}>
        <QText color={qel.sub}>{t('growth.claimAmount')}</QText>
        <LiveValue value={`${usdcText(amount)} USDC`} live={isCurrent} weight="semi" />
      </View>
      <View style={styles.row}>
        <QText color={qel.sub}>{t('growth.claimDestination')}</QText>
        <QText>{t('growth.claimDestinationValue')}</QText>
      </View>
      {claim.error !== null && (
        <QText size={13} role="alert" color={qel.down}>
          {referralFailure(claim.error, t, t('growth.claimFailedFallback'))}
        </QText>
      )}
    </SheetForm>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
});
