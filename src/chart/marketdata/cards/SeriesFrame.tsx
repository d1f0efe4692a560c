import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { CHART_HEIGHT_PX } from '../plots/seriesLayout';

/** Keeps the place of a small chart, and may say why there is none. */
export function SeriesFrame({ text }: { text?: string }) {
  return (
    <View style={styles.frame}>
      {text && (
        <QText size={12} color={qel.sub}>
          {text}
        </QText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    height: CHART_HEIGHT_PX,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: qel.line,
    borderRadius: 4,
  },
});
