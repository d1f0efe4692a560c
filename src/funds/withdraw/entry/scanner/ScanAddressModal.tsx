import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { Linking, Modal, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { attempt } from '@/core/attempt';
import { AlertText } from '@/ui/AlertText';
import { AccentButton } from '@/ui/controls/AccentButton';
import { Touchable } from '@/ui/controls/Touchable';
import { noteOpenSheet } from '@/ui/openSheets';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { SCAN_REFUSALS } from './scannedAddress';
import { useCodeCamera } from './useCodeCamera';
import { useScan } from './useScan';

interface ScanAddressModalProps {
  visible: boolean;
  onClose: () => void;
  onScanned: (address: string) => void;
}

export function ScanAddressModal({ visible, onClose, onScanned }: ScanAddressModalProps) {
  return (
    <Modal
      visible={visible}
      animationType="slide"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
    >
      <Scanner onClose={onClose} onScanned={onScanned} />
    </Modal>
  );
}

function Scanner({ onClose, onScanned }: Omit<ScanAddressModalProps, 'visible'>) {
  const { t } = useTranslation('qel');
  const { top, bottom } = useSafeAreaInsets();
  const { status, View: CameraView, fail } = useCodeCamera();
  const { refusal, onCode } = useScan((address) => {
    onScanned(address);
    onClose();
  });
  useEffect(() => noteOpenSheet(onClose), [onClose]);
  const isLive = status === 'granted' && CameraView !== null;

  return (
    <View style={[styles.screen, { paddingTop: top, paddingBottom: bottom }]}>
      {isLive && <CameraView onCode={onCode} onFailure={fail} style={styles.camera} />}
      <View style={[styles.header, isLive && styles.overPicture]}>
        <Touchable role="button" aria-label={t('withdraw.cancel')} hitSlop={12} onPress={onClose}>
          <Ionicons name="close" size={26} color={qel.text} />
        </Touchable>
        <QText size={17} weight="semi" role="heading">
          {t('withdraw.scanTitle')}
        </QText>
        <View style={styles.balance} />
      </View>
      <View style={styles.body}>
        {isLive && (
          <>
            <View style={styles.frame} />
            <View style={[styles.hint, styles.overPicture]}>
              <QText size={13} style={styles.centred}>
                {t('withdraw.scanHint')}
              </QText>
            </View>
          </>
        )}
        {(status === 'denied' || status === 'unavailable') && (
          <>
            <Ionicons name="videocam-off-outline" size={40} color={qel.sub} />
            <AlertText color={qel.text} style={styles.centred}>
              {t(
                status === 'denied'
                  ? 'withdraw.scanPermissionDenied'
                  : 'withdraw.scanCameraUnavailable',
              )}
            </AlertText>
          </>
        )}
        {status === 'denied' && (
          <AccentButton
            title={t('withdraw.scanOpenSettings')}
            height={44}
            onPress={() => attempt(() => Linking.openSettings())}
            style={styles.settings}
          />
        )}
      </View>
      {refusal && (
        <View style={[styles.refusal, styles.overPicture]}>
          <AlertText size={13} color={qel.text} style={styles.centred}>
            {t(SCAN_REFUSALS[refusal])}
          </AlertText>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: qel.bg },
  // Most codes are on white, where light text would be lost.
  overPicture: { backgroundColor: 'rgba(30,35,41,0.94)' },
  camera: { position: 'absolute', inset: 0 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 48,
    paddingHorizontal: 16,
  },
  // As wide as the way out, so that the title stands in the middle.
  balance: { width: 26 },
  body: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    padding: 32,
    pointerEvents: 'box-none',
  },
  frame: { width: 220, height: 220, borderWidth: 2, borderColor: qel.accent, borderRadius: 14 },
  hint: { paddingVertical: 8, paddingHorizontal: 14, borderRadius: 12 },
  centred: { textAlign: 'center' },
  settings: { alignSelf: 'center', paddingHorizontal: 24 },
  refusal: {
    position: 'absolute',
    left: 24,
    right: 24,
    bottom: 64,
    padding: 14,
    borderRadius: 12,
    pointerEvents: 'none',
  },
});
