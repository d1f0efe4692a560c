import type { Me } from '@contract/backend';
import { useTranslation } from 'react-i18next';
import { AccentButton } from '@/ui/controls/AccentButton';
import { Input } from '@/ui/controls/Input';
import { SheetForm } from '@/ui/frame/SheetForm';
import { SheetModal } from '@/ui/sheets/SheetModal';
import { useHandleEdit } from './useHandleEdit';

interface EditHandleSheetProps {
  open: boolean;
  onClose: () => void;
  profile: Me['profile'];
}

export function EditHandleSheet({ profile, ...sheet }: EditHandleSheetProps) {
  return (
    <SheetModal {...sheet}>
      {/* A name that changed elsewhere replaces what was typed. */}
      <HandleForm key={profile.handle} profile={profile} onSaved={sheet.onClose} />
    </SheetModal>
  );
}

function HandleForm({ profile, onSaved }: { profile: Me['profile']; onSaved: () => void }) {
  const { t } = useTranslation('account');
  const { text, setText, isFixed, canSave, note, error, saving } = useHandleEdit(profile, onSaved);
  return (
    <SheetForm
      title={t('profileEdit.handleTitle')}
      foot={
        <AccentButton
          title={t('profileEdit.save')}
          height={48}
          disabled={!canSave}
          busy={saving.busy}
          onPress={() => void saving.run()}
        />
      }
    >
      <Input
        label={t('profile.handle')}
        placeholder="satoshi"
        value={text}
        onChangeText={setText}
        readOnly={isFixed || saving.busy}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="off"
        hint={note}
        error={error}
      />
    </SheetForm>
  );
}
