import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtUsdc } from '@/portfolio/figureText';
import { AlertText } from '@/ui/AlertText';
import { AccentButton } from '@/ui/controls/AccentButton';
import { SheetForm } from '@/ui/frame/SheetForm';
import { LiveValue } from '@/ui/loading/LiveValue';
import { QText } from '@/ui/QText';
import { SheetModal } from '@/ui/sheets/SheetModal';
import { qel } from '@/ui/tokens';

interface ClaimFormProps {
  amount: number;
  /** False while the amount is being read again. */
  isCurrent: boolean;
  canClaim: boolean;
  isClaiming: boolean;
  /** Why the latest claim did not go through. */
  failure: string | null;
  onConfirm: () => void;
}

interface ClaimSheetProps extends ClaimFormProps {
  open: boolean;
  onClose: () => void;
}

/** Asks once more. The claim itself belongs to the owner: it goes on when the sheet is closed. */
export const ClaimSheet = ({ open, onClose, ...form }: ClaimSheetProps) => (
  <SheetModal open={open} onClose={onClose}>
    <ClaimForm {...form} />
  </SheetModal>
);

function ClaimForm({
  amount,
  isCurrent,
  canClaim,
  isClaiming,
  failure,
  onConfirm,
}: ClaimFormProps) {
  const { t } = useTranslation('qel');
  return (
    <SheetForm
      title={t('growth.claimSheetTitle')}
      foot={
        <AccentButton
          title={t('growth.claimConfirm')}
          height={48}
          disabled={!canClaim && !isClaiming}
          busy={isClaiming}
          busyTitle={t('growth.claimProcessing')}
          onPress={onConfirm}
        />
      }
    >
      <View style={styles.row}>
        <QText color={qel.sub}>{t('growth.claimAmount')}</QText>
        <LiveValue value={`${fmtUsdc(amount)} USDC`} live={isCurrent} weight="semi" />
      </View>
      <View style={styles.row}>
        <QText color={qel.sub}>{t('growth.claimDestination')}</QText>
        <QText>{t('growth.claimDestinationValue')}</QText>
      </View>
      {failure !== null && <AlertText size={13}>{failure}</AlertText>}
    </SheetForm>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
});
