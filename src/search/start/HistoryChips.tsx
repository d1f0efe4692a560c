import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { FEATURES } from '../features/features';
import { historyChips, type HistoryChip } from '../history/historyChips';
import { pickFeature, pickMarket, pickPair } from '../history/picks';
import { useSearchHistory } from '../history/useSearchHistory';
import type { SearchLists } from '../lists/useSearchLists';
import { SearchHead } from './SearchHead';

interface HistoryChipsProps {
  lists: SearchLists;
  onSearch: (text: string) => void;
}

/** What was chosen before, one tap away. */
export function HistoryChips({ lists, onSearch }: HistoryChipsProps) {
  const { t } = useTranslation('qel');
  const queries = useSearchHistory((history) => history.queries);
  const clear = useSearchHistory((history) => history.clear);
  const known = { markets: lists.allAssets, pairs: lists.pairs, features: FEATURES };
  const chips = historyChips(queries, known, t);

  function open(chip: HistoryChip) {
    if (chip.kind === 'market') pickMarket(chip.symbol);
    else if (chip.kind === 'pair') pickPair(chip.index);
    else if (chip.kind === 'feature') pickFeature(chip.feature);
    else onSearch(chip.label);
  }

  if (chips.length === 0) return null;
  return (
    <View>
      <SearchHead title={t('search.searchHistory')}>
        <Touchable role="button" aria-label={t('search.clearHistory')} onPress={clear} hitSlop={14}>
          <Ionicons name="trash-outline" size={16} color={qel.sub} />
        </Touchable>
      </SearchHead>
      <View style={styles.chips}>
        {chips.map((chip) => (
          <Touchable
            key={chip.entry}
            role="button"
            aria-label={chip.label}
            onPress={() => open(chip)}
            hitSlop={CHIP_SLOP}
            style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
          >
            <Ionicons name="search" size={12} color={qel.hint} aria-hidden />
            <QText size={13} numberOfLines={1} style={styles.label}>
              {chip.label}
            </QText>
          </Touchable>
        ))}
      </View>
    </View>
  );
}

/** Up to half-way to the next chip. */
const CHIP_SLOP = { top: 5, bottom: 5, left: 4, right: 4 };

const styles = StyleSheet.create({
  chips: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: 8,
    rowGap: 10,
    paddingHorizontal: 16,
    paddingBottom: 12,
  },
  chip: {
    maxWidth: '100%',
    height: 32,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    borderRadius: 8,
    backgroundColor: qel.input,
  },
  pressed: { opacity: 0.7 },
  label: { flexShrink: 1 },
});
