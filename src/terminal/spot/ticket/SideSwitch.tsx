import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { SpotSide } from './spotTicket';

interface SideSwitchProps {
  side: SpotSide;
  onChange: (side: SpotSide) => void;
}

const SIDES = [
  { id: 'buy', labelKey: 'terminal.buy', color: qel.up },
  { id: 'sell', labelKey: 'terminal.sell', color: qel.down },
] as const;

export function SideSwitch({ side, onChange }: SideSwitchProps) {
  const { t } = useTranslation('qel');
  return (
    <View role="radiogroup" style={styles.row}>
      {SIDES.map(({ id, labelKey, color }) => {
        const isChosen = id === side;
        return (
          <Touchable
            key={id}
            role="radio"
            aria-label={t(labelKey)}
            aria-checked={isChosen}
            onPress={() => onChange(id)}
            hitSlop={{ top: 5, bottom: 4 }}
            style={[styles.half, isChosen && { backgroundColor: color }]}
          >
            <QText size={13} weight="semi" color={isChosen ? '#FFFFFF' : qel.sub}>
              {t(labelKey)}
            </QText>
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', borderRadius: 8, backgroundColor: qel.input, overflow: 'hidden' },
  half: { flex: 1, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 8 },
});
