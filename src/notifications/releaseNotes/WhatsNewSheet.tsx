import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { anyIntentSurfaceBusy } from '@/execution/intents/intentSurface';
import { restartApp } from '@/platform/restartApp';
import { AlertText } from '@/ui/AlertText';
import { AccentButton } from '@/ui/controls/AccentButton';
import { DarkButton } from '@/ui/controls/DarkButton';
import { useAction } from '@/ui/controls/useAction';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { QText } from '@/ui/QText';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { qel } from '@/ui/tokens';
import { releaseNotes, type WhatsNewRelease } from './releases';
import { useWhatsNew } from './useWhatsNew';
import { markSeen } from './whatsNewSeen';

/** Tells once what an update has changed, and offers to restart into the next one. */
export function WhatsNewSheet() {
  const { t, i18n } = useTranslation('qel');
  const { height } = useWindowDimensions();
  const { isOpen, releases, recordId, offersUpdate, close } = useWhatsNew();
  const notes = releases.map((release: WhatsNewRelease) => ({
    id: release.id,
    ...releaseNotes(release, i18n.language, t),
  }));

  return (
    <SheetShell open={isOpen} onClose={close}>
      {/* Takes the focus, which a browser would otherwise draw around the notes. */}
      <View tabIndex={-1} style={styles.content}>
        <QText size={20} weight="semi" role="heading">
          {t(offersUpdate ? 'whatsNew.updateReadyTitle' : 'whatsNew.title')}
        </QText>
        <View style={{ maxHeight: Math.round(height / 2) }}>
          <SteadyScroll contentContainerStyle={styles.notes}>
            {notes.map(({ id, title, items }) => (
              <View key={id} style={styles.release}>
                <QText size={13} weight="semi" color={qel.sub}>
                  {title}
                </QText>
                {items.map((item) => (
                  <View key={item} style={styles.item}>
                    <QText color={qel.accent}>•</QText>
                    <QText style={styles.text}>{item}</QText>
                  </View>
                ))}
              </View>
            ))}
          </SteadyScroll>
        </View>
        {offersUpdate ? (
          <UpdateButtons recordId={recordId} onLater={close} />
        ) : (
          <AccentButton title={t('whatsNew.gotIt')} height={48} onPress={close} />
        )}
      </View>
    </SheetShell>
  );
}

interface UpdateButtonsProps {
  recordId: string | null;
  onLater: () => void;
}

function UpdateButtons({ recordId, onLater }: UpdateButtonsProps) {
  const { t } = useTranslation('qel');
  const restart = useAction(async () => {
    if (anyIntentSurfaceBusy()) throw new BusyError();
    // A restart in the midst of the write would show the same notes again.
    if (recordId) await markSeen(recordId);
    await restartApp();
  });
  const isRestarting = restart.busy || restart.done;
  return (
    <View style={styles.buttons}>
      {restart.error !== null && (
        <AlertText size={13}>
          {t(
            restart.error instanceof BusyError ? 'whatsNew.restartBusy' : 'whatsNew.restartFailed',
          )}
        </AlertText>
      )}
      <AccentButton
        title={t('whatsNew.restartNow')}
        height={48}
        busy={isRestarting}
        onPress={() => void restart.run()}
      />
      <DarkButton
        title={t('whatsNew.later')}
        height={44}
        disabled={isRestarting}
        onPress={onLater}
      />
    </View>
  );
}

/** An order or another signed action is on its way: after a restart nobody would hear its answer. */
class BusyError extends Error {}

const styles = StyleSheet.create({
  content: { gap: 12, outlineStyle: 'solid', outlineWidth: 0 },
  notes: { gap: 16 },
  release: { gap: 8 },
  item: { flexDirection: 'row', gap: 8 },
  text: { flex: 1 },
  buttons: { gap: 10 },
});
