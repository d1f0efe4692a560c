import { StyleSheet } from 'react-native';

export const RESULT_ROW_H = 62;

export const resultRowStyles = StyleSheet.create({
  row: { height: RESULT_ROW_H, paddingLeft: 16 },
});
