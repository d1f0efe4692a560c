import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useRegionRestricted } from '@/auth/profile/regionRestricted';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QText } from '@/ui/QText';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { qel } from '@/ui/tokens';
import { CRYPTO_DEPOSIT_ROUTE } from './addFunds';
import { DepositsRestricted } from './DepositsRestricted';

interface AddFundsChooserProps {
  open: boolean;
  onClose: () => void;
}

/** The ways to add funds, or why there are none. */
export function AddFundsChooser({ open, onClose }: AddFundsChooserProps) {
  const { t } = useTranslation('qel');
  const isRestricted = useRegionRestricted();
  return (
    <SheetShell open={open} onClose={onClose}>
      <QText size={17} weight="semi" role="heading">
        {t('sheets.depositWith')}
      </QText>
      {isRestricted ? (
        <DepositsRestricted />
      ) : (
        <Touchable
          role="button"
          aria-label={t('sheets.crypto')}
          onPress={() => {
            onClose();
            pushGuarded(CRYPTO_DEPOSIT_ROUTE);
          }}
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
        >
          <View style={styles.texts}>
            <QText size={17} weight="semi">
              {t('sheets.crypto')}
            </QText>
            <QText size={13} color={qel.sub}>
              {t('deposit.rowCryptoSubtitle')}
            </QText>
          </View>
          <Ionicons name="qr-code-outline" size={22} color={qel.text} />
        </Touchable>
      )}
    </SheetShell>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginTop: 12,
    padding: 16,
    borderRadius: 12,
    backgroundColor: qel.input,
  },
  texts: { flex: 1, gap: 4 },
  pressed: { opacity: 0.75 },
});
