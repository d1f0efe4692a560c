import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { ask } from '@/platform/dialogs';
import { AlertText } from '@/ui/AlertText';
import { DarkButton } from '@/ui/controls/DarkButton';
import { PageFoot } from '@/ui/frame/PageFoot';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { usePasskeySurface } from '../identity/passkeySurface';
import { useWithdrawalPause } from '../identity/useWithdrawalPause';
import { WithdrawalPauseBanner } from '../identity/WithdrawalPauseBanner';
import { AddPasskeyButton } from './AddPasskeyButton';
import { KeyBadge } from './KeyBadge';
import { passkeyState } from './passkeyState';
import { usePasskeyChange } from './usePasskeyChange';

/** The account's passkey: whether there is one, and the way to add it or to take it off. */
export function PasskeyScreen() {
  const { t } = useTranslation('qel');
  const goBack = useGoBack('/account');
  const surface = usePasskeySurface();
  const pausedUntil = useWithdrawalPause();
  const { running, failure, add, remove } = usePasskeyChange();

  const confirmRemoval = async () => {
    const answer = await ask({
      title: t('passkey.removeConfirmTitle'),
      message: t('passkey.removeConfirmBody'),
      buttons: [
        { key: 'cancel', label: t('passkey.cancel'), kind: 'cancel' },
        { key: 'remove', label: t('passkey.remove'), kind: 'destructive' },
      ],
    });
    if (answer === 'remove') await remove();
  };

  // What runs keeps its button until it is over, though the passkey is there or gone before that.
  const shown = running ?? (surface?.hasPasskey ? 'remove' : 'add');
  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader title={t('passkey.title')} onBack={goBack} />
      </View>
      <SteadyScroll contentContainerStyle={styles.content}>
        <View style={styles.card}>
          <KeyBadge size={40} />
          <View style={styles.texts}>
            <QText size={15} weight="med">
              {t('passkey.title')}
            </QText>
            <QText size={13} color={qel.sub} testID="passkey-state">
              {passkeyState(surface, t)}
            </QText>
          </View>
        </View>
        {pausedUntil !== null && <WithdrawalPauseBanner until={pausedUntil} />}
        {failure !== null && <AlertText size={13}>{failure}</AlertText>}
        {!surface?.supported && (
          <QText size={13} color={qel.sub}>
            {t('passkey.unavailable')}
          </QText>
        )}
      </SteadyScroll>
      {surface && (
        <PageFoot>
          {shown === 'add' ? (
            <AddPasskeyButton
              surface={surface}
              busy={running === 'add'}
              onPress={() => void add()}
            />
          ) : (
            <DarkButton
              title={t('passkey.remove')}
              busyTitle={t('passkey.removing')}
              height={48}
              busy={running === 'remove'}
              onPress={() => void confirmRemoval()}
            />
          )}
        </PageFoot>
      )}
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  content: { gap: 16, padding: 16 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 12,
    backgroundColor: qel.card,
  },
  texts: { flex: 1, gap: 2 },
});
