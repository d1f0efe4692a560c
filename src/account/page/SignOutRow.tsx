import { useTranslation } from 'react-i18next';
import { useSignOut } from '@/auth/session/useSignOut';
import { ask } from '@/platform/dialogs';
import { KitButton } from '@/ui/controls/KitButton';
import { qel } from '@/ui/tokens';

export function SignOutRow() {
  const { t } = useTranslation('common');
  const signOut = useSignOut();
  const confirm = async () => {
    const answer = await ask({
      title: t('signOutConfirmTitle'),
      buttons: [
        { key: 'cancel', label: t('cancel'), kind: 'cancel' },
        { key: 'signOut', label: t('signOut'), kind: 'destructive' },
      ],
    });
    if (answer === 'signOut') await signOut.run();
  };
  return (
    <KitButton
      title={t('signOut')}
      height={52}
      textSize={15}
      busy={signOut.busy || signOut.done}
      onPress={() => void confirm()}
      fill={qel.card}
      color={qel.down}
      weight="med"
      style={{ borderRadius: 12 }}
    />
  );
}
