import { useNavigation } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet } from 'react-native';
import { AlertText } from '@/ui/AlertText';
import { DarkButton } from '@/ui/controls/DarkButton';
import { PageFoot } from '@/ui/frame/PageFoot';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { usePasskeySurface } from '../identity/passkeySurface';
import { AddPasskeyButton } from './AddPasskeyButton';
import { KeyBadge } from './KeyBadge';
import { usePasskeyChange } from './usePasskeyChange';

/** The invitation to add a passkey. Whatever the user answers, it does not come back. */
export function PasskeyOfferScreen() {
  const { t } = useTranslation('qel');
  const navigation = useNavigation();
  const leave = useGoBack('/qhome');
  const surface = usePasskeySurface();
  const { running, failure, add } = usePasskeyChange();

  const addAndLeave = async () => {
    // Whoever has gone back meanwhile must not be taken off another page.
    if ((await add()) && navigation.isFocused()) leave();
  };

  return (
    <SafeScreenView style={styles.screen}>
      <ScrollView contentContainerStyle={styles.content}>
        <KeyBadge size={72} />
        <QText size={22} weight="semi" role="heading" style={styles.text}>
          {t('passkey.offerTitle')}
        </QText>
        <QText size={15} color={qel.sub} style={styles.text}>
          {t('passkey.offerBody')}
        </QText>
        {failure !== null && (
          <AlertText size={13} style={styles.text}>
            {failure}
          </AlertText>
        )}
        {!surface?.supported && (
          <QText size={13} color={qel.sub} style={styles.text}>
            {t('passkey.unavailable')}
          </QText>
        )}
      </ScrollView>
      <PageFoot>
        {surface && (
          <AddPasskeyButton
            surface={surface}
            busy={running !== null}
            onPress={() => void addAndLeave()}
          />
        )}
        <DarkButton
          title={t('passkey.notNow')}
          height={48}
          disabled={running !== null}
          onPress={leave}
        />
      </PageFoot>
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    padding: 24,
  },
  text: { textAlign: 'center' },
});
