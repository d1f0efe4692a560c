import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { QText } from '../QText';
import type { qelFont } from '../tokens';

export interface ButtonBusyFaceProps {
  title: string;
  /** Default: the title. The empty text leaves the spinner alone. */
  busyTitle?: string;
  size: number;
  weight: keyof typeof qelFont;
  color: string;
}

/** The face of a busy button. The unseen title keeps the button as large as it is when idle. */
export function ButtonBusyFace({
  title,
  busyTitle = title,
  size,
  weight,
  color,
}: ButtonBusyFaceProps) {
  return (
    <View style={styles.face}>
      <QText size={size} weight={weight} color={color} style={styles.unseen}>
        {title}
      </QText>
      <View style={styles.busy}>
        <ActivityIndicator size="small" color={color} style={styles.spinner} />
        {busyTitle !== '' && (
          <QText size={size} weight={weight} color={color} numberOfLines={1}>
            {busyTitle}
          </QText>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // As wide as the button: the busy text may be longer than the title.
  face: { alignSelf: 'stretch', alignItems: 'center' },
  unseen: { opacity: 0 },
  busy: {
    position: 'absolute',
    inset: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    pointerEvents: 'none',
  },
  spinner: { transform: [{ scale: 0.8 }] },
});
