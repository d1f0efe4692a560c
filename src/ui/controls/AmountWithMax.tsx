import { StyleSheet, View } from 'react-native';
import { DarkButton } from './DarkButton';
import { InputBox, type InputBoxProps } from './InputBox';

interface AmountWithMaxProps extends Omit<InputBoxProps, 'unit' | 'style'> {
  maxTitle: string;
  /** Null while nobody knows how much that is. */
  onMax: (() => void) | null;
}

/** An amount of USDC: typed, or all there is by one tap. */
export const AmountWithMax = ({ maxTitle, onMax, ...box }: AmountWithMaxProps) => (
  <View style={styles.row}>
    <InputBox {...box} unit="USDC" style={styles.box} />
    <DarkButton
      title={maxTitle}
      disabled={onMax === null}
      onPress={() => onMax?.()}
      style={styles.max}
    />
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  box: { flex: 1 },
  max: { alignSelf: 'center', minWidth: 64 },
});
