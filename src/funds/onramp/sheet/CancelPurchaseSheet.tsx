import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AccentButton } from '@/ui/controls/AccentButton';
import { DarkButton } from '@/ui/controls/DarkButton';
import { QText } from '@/ui/QText';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { qel } from '@/ui/tokens';
import { DEPOSIT_CASH_PROVIDER } from './depositCash';

interface CancelPurchaseSheetProps {
  open: boolean;
  onClose: () => void;
  onConfirm: () => void;
}

export function CancelPurchaseSheet({ open, onClose, onConfirm }: CancelPurchaseSheetProps) {
  const { t } = useTranslation('qel');
  return (
    <SheetShell open={open} onClose={onClose}>
      <View style={styles.sheet}>
        <QText size={17} weight="semi" role="heading">
          {t('deposit.cancelPurchase')}
        </QText>
        <QText size={13} color={qel.sub} style={styles.body}>
          {t('deposit.cancelPurchaseBody', { provider: DEPOSIT_CASH_PROVIDER })}
        </QText>
        <AccentButton title={t('deposit.cancelPurchase')} height={44} onPress={onConfirm} />
        <DarkButton title={t('withdraw.back')} height={44} onPress={onClose} />
      </View>
    </SheetShell>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: 12 },
  body: { lineHeight: 20 },
});
