import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { Frame } from '@/shell/Frame';
import { DarkButton } from '@/ui/controls/DarkButton';
import { QText } from '@/ui/QText';
import { useAction } from '@/ui/controls/useAction';
import { useToast } from '@/ui/notices/toast';

export default function AccountScreen() {
  const { t } = useTranslation(['account', 'common']);
  const { email, walletAddress, walletLinked, logout } = useAuth();
  const router = useRouter();
  const signOut = useAction(async () => {
    try {
      await logout();
    } catch {
      useToast.getState().show(t('account:signOutError'));
    }
    router.replace('/welcome');
  });

  return (
    <Frame title="Account">
      <QText>{email}</QText>
      <QText>{walletAddress}</QText>
      <QText>{walletLinked ? 'Wallet linked' : 'Wallet not linked'}</QText>
      <DarkButton
        title={t('common:signOut')}
        busy={signOut.busy}
        onPress={() => void signOut.run()}
      />
    </Frame>
  );
}
