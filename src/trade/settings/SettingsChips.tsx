import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { marginModeText } from './marginMode';
import type { MarketSettings } from './useMarketSettings';

interface SettingsChipsProps extends Pick<MarketSettings, 'shown' | 'isKnown'> {
  onMode: () => void;
  onLeverage: () => void;
}

/** Margin mode and leverage of the market on screen. */
export function SettingsChips({ shown, isKnown, onMode, onLeverage }: SettingsChipsProps) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.row}>
      <SettingChip
        name={t('sheets.marginMode')}
        value={marginModeText(t, shown)}
        onPress={onMode}
      />
      <SettingChip
        name={t('terminal.leverage')}
        value={`${isKnown ? shown.value : '—'}x`}
        onPress={onLeverage}
      />
    </View>
  );
}

interface SettingChipProps {
  name: string;
  value: string;
  onPress: () => void;
}

export function SettingChip({ name, value, onPress }: SettingChipProps) {
  return (
    <Touchable
      role="button"
      aria-label={`${name} ${value}`}
      onPress={onPress}
      hitSlop={{ top: 8, bottom: 4 }}
      style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
    >
      <QText size={12} weight="med" numberOfLines={1}>
        {value}
      </QText>
      <Ionicons name="caret-down" size={9} color={qel.sub} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 6 },
  chip: {
    flex: 1,
    height: 28,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 8,
    borderRadius: 6,
    backgroundColor: qel.input,
  },
  pressed: { opacity: 0.7 },
});
