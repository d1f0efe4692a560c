import { StyleSheet, View } from 'react-native';
import { AlertText } from '@/ui/AlertText';
import { qel } from '@/ui/tokens';

/** Above a field, over whatever stands there: what it lacks. For the first child of a field's frame. */
export function FieldBubble({ text }: { text: string }) {
  return (
    <View style={styles.place}>
      <View style={styles.bubble}>
        <AlertText size={11} color={qel.bg}>
          {text}
        </AlertText>
      </View>
      <View style={styles.arrow} />
    </View>
  );
}

const ARROW = 5;

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    bottom: '100%',
    left: 0,
    right: 0,
    zIndex: 1,
    paddingBottom: 1,
    pointerEvents: 'none',
  },
  bubble: {
    alignSelf: 'flex-start',
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 6,
    backgroundColor: qel.text,
  },
  arrow: {
    width: 0,
    height: 0,
    marginLeft: 12,
    borderLeftWidth: ARROW,
    borderRightWidth: ARROW,
    borderTopWidth: ARROW,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    borderTopColor: qel.text,
  },
});
