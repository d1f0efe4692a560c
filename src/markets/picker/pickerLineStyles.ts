import { StyleSheet } from 'react-native';

export const PICKER_ROW_H = 62;

/** Of a market and of the skeleton that stands in its place. */
export const lineStyles = StyleSheet.create({
  line: { height: PICKER_ROW_H, flexDirection: 'row', alignItems: 'center', paddingLeft: 16 },
  star: { width: 18, alignItems: 'center' },
  market: { flex: 1, minWidth: 0, height: '100%', paddingLeft: 10 },
});
