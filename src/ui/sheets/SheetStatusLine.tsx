/*
 * Draws one row of fixed height whose content depends on `kind`: a spinner, a reload offer, a text
 * or nothing. The height is worked out from `lines` alone, so a change of kind or a missing text
 * leaves the layout around it as it was.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { TapToReload } from '../loading/TapToReload';
import { useOneReload } from '../loading/useOneReload';
import { QText } from '../QText';
import { textLineHeight } from '../textSize';
import { qel } from '../tokens';

export const SHEET_STATUS_H = 24;

export interface SheetStatusLineProps {
  kind: 'idle' | 'checking' | 'reload' | 'error' | 'info';
  /** For "error" and "info". */
  text?: string | null;
  /** For "reload". */
  onReload?: () => void;
  /**
   * Sets both the height reserved and the line at which the text is cut off, so a longer text
   * never makes the row grow.
   */
  lines?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** The status row of a sheet. As high when it is empty, so that the buttons below never move. */
export function SheetStatusLine({
  kind,
  text,
  onReload,
  lines = 1,
  style,
  testID,
}: SheetStatusLineProps) {
  const { t } = useTranslation('qel');
  // Called for every kind, as a hook must be; the first argument says whether a reload is wanted
  // now.
  const offer = useOneReload(kind === 'reload', onReload);
  // The first line is already within the 24, so only further lines add height: two lines give 24 +
  // 16 = 40.
  const height = SHEET_STATUS_H + (lines - 1) * textLineHeight(12);
  return (
    <View aria-live="polite" testID={testID} style={[styles.row, { height }, style]}>
      {kind === 'checking' && (
        <ActivityIndicator
          size="small"
          color={qel.sub}
          aria-label={t('state.loading')}
          style={styles.spinner}
        />
      )}
      {offer.show && <TapToReload size={12} onPress={offer.reload} testID="sheet-status-reload" />}
      {(kind === 'error' || kind === 'info') && text && (
        <QText
          size={12}
          color={kind === 'error' ? qel.down : qel.sub}
          numberOfLines={lines}
          style={styles.text}
        >
          {text}
        </QText>
      )}
    </View>
  );
}

/**
 * Scaling changes only what is drawn, not the space taken, so the spinner's negative margin gives
 * back the room around it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, overflow: 'hidden' },
  spinner: { transform: [{ scale: 0.6 }], margin: -4 },
  text: { flex: 1 },
});
