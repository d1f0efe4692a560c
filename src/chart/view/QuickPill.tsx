/*
 * Places a pill against the right edge of its parent, with its top at y, and turns a press on it
 * into an order call. The price comes in twice: as ready-made text for the eye and for the screen
 * reader, and as the plain number that goes to onOrder. A finger is handled in two steps, first by
 * the outer view, which only tells the parent, then by the Touchable, which decides whether it was
 * a press.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { QuickOrderPill } from '../overlays/quickOrderPill';

/**
 * Since y is the pill's top edge, a pill centred on a line at 100 needs y = 85.
 */
export const QUICK_PILL_HEIGHT_PX = 30;

interface QuickPillProps extends QuickOrderPill {
  onOrder: (price: number) => void;
  /** At once when a finger comes down. */
  onTouch: () => void;
}

/** At the crosshair: an order at its price. */
export function QuickPill({ y, price, priceText, pctText, onOrder, onTouch }: QuickPillProps) {
  const { t } = useTranslation('qel');
  return (
    <View
      onStartShouldSetResponderCapture={() => {
        // The capture question reaches this view before the Touchable inside it. Answering false
        // leaves the touch to the Touchable; with true this view would take it and onPress would
        // not fire.
        onTouch();
        return false;
      }}
      style={[styles.place, { top: y }]}
    >
      <Touchable
        role="button"
        aria-label={`${t('terminal.order')} ${priceText} ${pctText}`}
        hitSlop={8}
        onPress={() => onOrder(price)}
        style={({ pressed }) => [styles.pill, pressed && styles.pressed]}
      >
        <View style={styles.sign}>
          <Ionicons name="add-circle-outline" size={14} color={qel.bg} />
        </View>
        <View style={styles.texts}>
          <QText size={11} weight="med" style={styles.text}>
            {priceText}
          </QText>
          <QText size={10} weight="med" style={styles.text}>
            {pctText}
          </QText>
        </View>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', right: 4 },
  pill: { height: QUICK_PILL_HEIGHT_PX, flexDirection: 'row' },
  pressed: { opacity: 0.8 },
  sign: {
    width: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopLeftRadius: 4,
    borderBottomLeftRadius: 4,
    backgroundColor: qel.text,
  },
  texts: {
    justifyContent: 'center',
    paddingHorizontal: 5,
    borderTopRightRadius: 4,
    borderBottomRightRadius: 4,
    backgroundColor: qel.muted,
  },
  text: { lineHeight: 13, textAlign: 'right' },
});
