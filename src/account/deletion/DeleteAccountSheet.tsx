import { useTranslation } from 'react-i18next';
import { ask } from '@/platform/dialogs';
import { AlertText } from '@/ui/AlertText';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/Text';
import { colors, fontSize } from '@/ui/tokens';
import { AccountSheet, type AccountSheetProps } from '../sheet/AccountSheet';
import { deletionFailure } from './deletionFailure';
import type { AccountDeletion } from './useAccountDeletion';

const REQUIREMENTS = ['reqWithdraw', 'reqPositions', 'reqOrders'] as const;

/** The way out for good. What stands in the way is told before anything is asked. */
export function DeleteAccountSheet({
  deletion,
  ...sheet
}: AccountSheetProps & { deletion: AccountDeletion }) {
  const { t } = useTranslation('account');
  const confirm = async () => {
    const answer = await ask({
      title: t('deleteAccount.confirmTitle'),
      message: t('deleteAccount.confirmBody'),
      buttons: [
        { key: 'cancel', label: t('deleteAccount.cancel'), kind: 'cancel' },
        { key: 'delete', label: t('deleteAccount.confirmCta'), kind: 'destructive' },
      ],
    });
    if (answer === 'delete') await deletion.run();
  };
  return (
    <AccountSheet {...sheet} title={t('deleteAccount.title')}>
      <Text color={colors.text.secondary}>{t('deleteAccount.body')}</Text>
      <Text>{t('deleteAccount.requirements')}</Text>
      {REQUIREMENTS.map((requirement) => (
        <Text key={requirement}>{`•  ${t(`deleteAccount.${requirement}`)}`}</Text>
      ))}
      {deletion.error !== null && (
        <AlertText size={fontSize.body}>{deletionFailure(deletion.error, t)}</AlertText>
      )}
      <Button
        title={t('deleteAccount.cta')}
        variant="destructive"
        loading={deletion.busy}
        onPress={() => void confirm()}
      />
      <Button title={t('deleteAccount.cancel')} variant="ghost" onPress={sheet.onClose} />
    </AccountSheet>
  );
}
