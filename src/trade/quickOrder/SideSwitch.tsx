import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel, tint, tintOpacity } from '@/ui/tokens';
import type { OrderSide } from '../ticket/intent';

interface SideSwitchProps {
  side: OrderSide;
  disabled: boolean;
  onChange: (side: OrderSide) => void;
}

const SIDES = [
  { id: 'long', title: 'markets.long', color: qel.up },
  { id: 'short', title: 'markets.short', color: qel.down },
] as const;

export function SideSwitch({ side, disabled, onChange }: SideSwitchProps) {
  const { t } = useTranslation('qel');
  return (
    <View role="radiogroup" style={styles.row}>
      {SIDES.map(({ id, title, color }) => {
        const isChosen = id === side;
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
            style={[styles.side, isChosen && { backgroundColor: tint(color, tintOpacity.chip) }]}
          >
            <QText size={14} weight="semi" color={isChosen ? color : qel.sub}>
              {t(title)}
            </QText>
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 4 },
  side: {
    height: 34,
    minWidth: 68,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 8,
  },
});
