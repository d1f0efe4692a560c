import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { SearchFeature } from '../features/features';
import { pickFeature } from '../history/picks';
import { Highlighted } from './Highlighted';
import { resultRowStyles } from './resultRowStyles';

interface FeatureResultProps {
  feature: SearchFeature;
  query: string;
}

/** Something that the app can do. */
export function FeatureResult({ feature, query }: FeatureResultProps) {
  const { t } = useTranslation('qel');
  const title = t(feature.title);
  return (
    <Touchable
      role="button"
      aria-label={title}
      onPress={() => pickFeature(feature)}
      style={({ pressed }) => [resultRowStyles.row, styles.row, pressed && styles.pressed]}
    >
      <View style={styles.icon}>
        <Ionicons name={feature.icon} size={18} color={qel.text} />
      </View>
      <View style={styles.texts}>
        <QText size={15} weight="semi" numberOfLines={1}>
          <Highlighted text={title} query={query} size={15} weight="semi" />
        </QText>
        <QText size={11} color={qel.sub} numberOfLines={1}>
          {t(feature.hint)}
        </QText>
      </View>
      <Ionicons name="chevron-forward" size={16} color={qel.muted} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingRight: 16 },
  pressed: { opacity: 0.7 },
  icon: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: qel.input,
  },
  texts: { flex: 1, minWidth: 0, gap: 2 },
});
