import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { deleteAccount } from '@/auth/profile/useDeleteAccount';
import { useSignOut } from '@/auth/session/useSignOut';
import { ask } from '@/platform/dialogs';
import { DarkButton } from '@/ui/controls/DarkButton';
import { KitButton } from '@/ui/controls/KitButton';
import { Touchable } from '@/ui/controls/Touchable';
import { useAction } from '@/ui/controls/useAction';
import { SheetForm } from '@/ui/frame/SheetForm';
import { QText } from '@/ui/QText';
import { SheetModal } from '@/ui/sheets/SheetModal';
import { qel } from '@/ui/tokens';
import { deletionFailure } from './deletionFailure';

const REQUIREMENTS = ['reqWithdraw', 'reqPositions', 'reqOrders'] as const;

/** The way out for good. What stands in the way is told before anything is asked. */
export function DeleteAccount() {
  const { t } = useTranslation('account');
  const [isOpen, setIsOpen] = useState(false);
  const signOut = useSignOut(t('deleteAccount.success'));
  const deletion = useAction(async () => {
    // A refusal must leave the session as it was: the sign-out comes second.
    await deleteAccount();
    setIsOpen(false);
    void signOut.run();
  });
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
  const close = () => setIsOpen(false);
  return (
    <>
      <Touchable
        role="button"
        hitSlop={10}
        onPress={() => {
          deletion.reset();
          setIsOpen(true);
        }}
        style={styles.link}
      >
        <QText size={13} color={qel.sub}>
          {t('deleteAccount.row')}
        </QText>
      </Touchable>
      <SheetModal open={isOpen} onClose={close}>
        <SheetForm
          title={t('deleteAccount.title')}
          foot={
            <>
              <KitButton
                title={t('deleteAccount.cta')}
                height={48}
                busy={deletion.busy}
                onPress={() => void confirm()}
                fill={qel.down}
                color={qel.text}
                weight="semi"
              />
              <DarkButton title={t('deleteAccount.cancel')} height={48} onPress={close} />
            </>
          }
        >
          <QText color={qel.sub}>{t('deleteAccount.body')}</QText>
          <QText>{t('deleteAccount.requirements')}</QText>
          {REQUIREMENTS.map((requirement) => (
            <QText key={requirement}>{`•  ${t(`deleteAccount.${requirement}`)}`}</QText>
          ))}
          {deletion.error !== null && (
            <QText role="alert" color={qel.down}>
              {deletionFailure(deletion.error, t)}
            </QText>
          )}
        </SheetForm>
      </SheetModal>
    </>
  );
}

const styles = StyleSheet.create({ link: { alignSelf: 'center' } });
