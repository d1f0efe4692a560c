import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel, tint, tintOpacity } from '@/ui/tokens';

const SIDES = {
  long: { title: 'markets.long', color: qel.up },
  short: { title: 'markets.short', color: qel.down },
  buy: { title: 'terminal.buy', color: qel.up },
  sell: { title: 'terminal.sell', color: qel.down },
} as const;

interface SideSwitchProps<Side extends keyof typeof SIDES> {
  sides: readonly Side[];
  side: Side;
  onChange: (side: Side) => void;
  disabled?: boolean;
  /** As wide as its words, for a row that it shares. */
  compact?: boolean;
}

/** For a ticket whose button places one side. */
export function SideSwitch<Side extends keyof typeof SIDES>({
  sides,
  side,
  onChange,
  disabled = false,
  compact = false,
}: SideSwitchProps<Side>) {
  const { t } = useTranslation('qel');
  return (
    <View role="radiogroup" style={[styles.row, compact ? styles.chips : styles.halves]}>
      {sides.map((id) => {
        const { title, color } = SIDES[id];
        const isChosen = id === side;
        const ground = compact ? tint(color, tintOpacity.chip) : color;
        const chosenText = compact ? color : '#FFFFFF';
        return (
          <Touchable
            key={id}
            role="radio"
            aria-label={t(title)}
            aria-checked={isChosen}
            aria-disabled={disabled}
            disabled={disabled}
            onPress={() => onChange(id)}
            hitSlop={{ top: 6, bottom: 4 }}
            style={[
              styles.side,
              compact ? styles.chip : styles.half,
              isChosen && { backgroundColor: ground },
            ]}
          >
            <QText size={compact ? 14 : 13} weight="semi" color={isChosen ? chosenText : qel.sub}>
              {t(title)}
            </QText>
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  chips: { gap: 4 },
  halves: { borderRadius: 8, backgroundColor: qel.input, overflow: 'hidden' },
  side: { height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 8 },
  chip: { minWidth: 68, paddingHorizontal: 12 },
  half: { flex: 1 },
});
