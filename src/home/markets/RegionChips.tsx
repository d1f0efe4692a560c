/*
 * Draws a strip of chips that scrolls sideways, one for all regions and one for each region given.
 * It holds no state: the parent passes the chosen region and hears of taps through `onChoose`.
 */
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet } from 'react-native';
import { REGION_ALL } from '@/markets/rows/marketsRegion';
import { marketRegionLabel } from '@/markets/tags/tagLabels';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface RegionChipsProps {
  /**
   * Without `REGION_ALL`, which is put in front below; with it, two chips would share a key.
   */
  regions: readonly string[];
  chosen: string;
  onChoose: (region: string) => void;
}

export function RegionChips({ regions, chosen, onChoose }: RegionChipsProps) {
  const { t } = useTranslation('qel');
  // With taps set to `handled`, a chip reacts at once while the keyboard is up.
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.strip}
      contentContainerStyle={styles.chips}
    >
      {[REGION_ALL, ...regions].map((region) => {
        const label = region === REGION_ALL ? t('markets.regionAll') : marketRegionLabel(region, t);
        // A `chosen` that is neither in `regions` nor `REGION_ALL` leaves no chip checked.
        const isChosen = region === chosen;
        return (
          <Touchable
            key={region}
            role="radio"
            aria-label={label}
            aria-checked={isChosen}
            onPress={() => onChoose(region)}
            hitSlop={{ top: 8, bottom: 8, left: 3, right: 3 }}
            style={[styles.chip, isChosen && styles.chosen]}
          >
            <QText size={12} weight="med" color={isChosen ? qel.text : qel.sub}>
              {label}
            </QText>
          </Touchable>
        );
      })}
    </ScrollView>
  );
}

/**
 * A scroll view grows by default; without `flexGrow: 0` the strip would take height from the list
 * below.
 */
const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  chips: { gap: 6, paddingHorizontal: 16, paddingTop: 10 },
  chip: { height: 26, justifyContent: 'center', paddingHorizontal: 10, borderRadius: 6 },
  chosen: { backgroundColor: qel.input },
});
