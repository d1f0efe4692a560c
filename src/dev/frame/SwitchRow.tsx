import { StyleSheet, View } from 'react-native';
import { QSwitch } from '@/ui/controls/QSwitch';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface SwitchRowProps {
  name: string;
  /** What readers call it. Default: the name. */
  label?: string;
  /** Under the name. */
  note?: string;
  value: boolean;
  onChange: (value: boolean) => void;
}

export function SwitchRow({ name, label = name, note, value, onChange }: SwitchRowProps) {
  return (
    <View style={styles.row}>
      <View style={styles.name}>
        <QText size={13}>{name}</QText>
        {note !== undefined && (
          <QText size={12} color={qel.sub}>
            {note}
          </QText>
        )}
      </View>
      <QSwitch value={value} onValueChange={onChange} accessibilityLabel={label} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  name: { flexShrink: 1, gap: 2 },
});
