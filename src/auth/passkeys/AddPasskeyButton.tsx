import { useTranslation } from 'react-i18next';
import { AccentButton } from '@/ui/controls/AccentButton';
import type { PasskeySurface } from '../identity/passkeySurface';

interface AddPasskeyButtonProps {
  surface: PasskeySurface;
  busy: boolean;
  onPress: () => void;
}

export function AddPasskeyButton({ surface, busy, onPress }: AddPasskeyButtonProps) {
  const { t } = useTranslation('qel');
  return (
    <AccentButton
      title={t('passkey.add')}
      busyTitle={t('passkey.adding')}
      height={48}
      busy={busy}
      disabled={surface.hasPasskey === null || !surface.supported}
      onPress={onPress}
    />
  );
}
