import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { useSignOut } from '@/auth/session/useSignOut';
import { Frame } from '@/shell/Frame';
import { DarkButton } from '@/ui/controls/DarkButton';
import { QText } from '@/ui/QText';

export default function AccountScreen() {
  const { t } = useTranslation('common');
  const { email, walletAddress, walletLinked } = useAuth();
  const signOut = useSignOut();

  return (
    <Frame title="Account">
      <QText>{email}</QText>
      <QText>{walletAddress}</QText>
      <QText>{walletLinked ? 'Wallet linked' : 'Wallet not linked'}</QText>
      <DarkButton title={t('signOut')} busy={signOut.busy} onPress={() => void signOut.run()} />
    </Frame>
  );
}
