import type { Me } from '@contract/backend';
import { useTranslation } from 'react-i18next';
import { useMe } from '@/auth/profile/useMe';
import { Button } from '@/ui/controls/Button';
import { Input } from '@/ui/controls/Input';
import { AccountSheet, type AccountSheetProps } from '../sheet/AccountSheet';
import { useHandleEdit } from './useHandleEdit';

export function EditHandleSheet(sheet: AccountSheetProps) {
  const { t } = useTranslation('account');
  const profile = useMe(true).data?.profile;
  return (
    <AccountSheet {...sheet} title={t('profileEdit.handleTitle')}>
      {/* A name that changed elsewhere replaces what was typed. */}
      {profile && <HandleForm key={profile.handle} profile={profile} {...sheet} />}
    </AccountSheet>
  );
}

interface HandleFormProps extends AccountSheetProps {
  profile: NonNullable<Me['profile']>;
}

function HandleForm({ profile, open, onClose }: HandleFormProps) {
  const { t } = useTranslation('account');
  const sheet = { isOpen: open, onSaved: onClose };
  const { text, setText, isFixed, canSave, note, error, saving } = useHandleEdit(profile, sheet);
  return (
    <>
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
      <Button
        title={t('profileEdit.save')}
        disabled={!canSave}
        loading={saving.busy}
        onPress={() => void saving.run()}
      />
    </>
  );
}
