import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { noteReloadTap } from '@/core/reloadTaps';
import { Touchable } from '../controls/Touchable';
import { QText } from '../QText';
import { qel } from '../tokens';
import { FadeIn } from './FadeIn';
import { SLOT_DENSE_BELOW, SLOT_PANEL_MAX_H } from './slotSizes';

export interface TapToReloadProps {
  onPress: () => void;
  minHeight?: number;
  /** Of the text. */
  size?: number;
  /** Space at both sides. */
  gutter?: number;
  align?: keyof typeof alignments;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function TapToReload({
  onPress,
  minHeight,
  size = minHeight !== undefined && minHeight >= SLOT_DENSE_BELOW ? 13 : 12,
  gutter = minHeight === undefined ? 0 : 16,
  align = minHeight === undefined ? 'start' : 'center',
  style,
  testID = 'state-reload',
}: TapToReloadProps) {
  const { t } = useTranslation('qel');
  const label = t('state.tapToReload');
  const line = {
    height: minHeight && Math.min(minHeight, SLOT_PANEL_MAX_H),
    paddingHorizontal: gutter,
    justifyContent: alignments[align],
  };
  return (
    <Touchable
      role="button"
      aria-label={label}
      onPress={() => {
        noteReloadTap();
        onPress();
      }}
      hitSlop={minHeight === undefined ? 12 : undefined}
      testID={testID}
      style={[{ minHeight }, style]}
    >
      {({ pressed }) => (
        <FadeIn>
          <View style={[styles.line, line, pressed && styles.pressed]}>
            <Ionicons name="refresh" size={size + 2} color={qel.sub} />
            <QText size={size} color={qel.sub} numberOfLines={1} style={styles.text}>
              {label}
            </QText>
          </View>
        </FadeIn>
      )}
    </Touchable>
  );
}

const alignments = { start: 'flex-start', center: 'center', end: 'flex-end' } as const;

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  pressed: { opacity: 0.6 },
  text: { flexShrink: 1 },
});
