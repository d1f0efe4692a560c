import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { SpotSortKey } from './sortSpotMarkets';
import { spotColumns } from './SpotMarketRow';
import type { SpotSort } from './spotTabs';

interface SpotColumnHeadsProps {
  /** The order of the rows; null for one that no column tells. */
  sort: SpotSort | null;
  onTap: (key: SpotSortKey) => void;
}

export function SpotColumnHeads({ sort, onTap }: SpotColumnHeadsProps) {
  const { t } = useTranslation('qel');
  const head = (key: SpotSortKey, title: string, style: StyleProp<ViewStyle>, prefix = '') => {
    const dir = sort?.key === key ? sort.dir : null;
    return (
      <Touchable
        role="button"
        aria-label={prefix + title}
        aria-selected={dir !== null}
        onPress={() => onTap(key)}
        hitSlop={{ top: 10, bottom: 8 }}
        style={[styles.head, style]}
      >
        <QText size={11} color={qel.sub} numberOfLines={1}>
          {prefix}
          <QText size={11} color={dir ? qel.text : qel.sub}>
            {title}
          </QText>
        </QText>
        <SortGlyph dir={dir} />
      </Touchable>
    );
  };
  return (
    <View style={styles.row}>
      <View style={styles.name}>
        {head('volume', t('markets.colVol'), null, `${t('markets.colName')} `)}
      </View>
      {head('price', t('markets.lastPrice'), [spotColumns.price, styles.right])}
      {head('change', t('markets.chg24hPct'), [spotColumns.change, styles.right])}
    </View>
  );
}

function SortGlyph({ dir }: { dir: SpotSort['dir'] | null }) {
  const caret = (name: 'caret-up' | 'caret-down', isOn: boolean) => (
    <Ionicons name={name} size={7} color={isOn ? qel.accent : qel.muted} style={styles.caret} />
  );
  return (
    <View aria-hidden>
      {caret('caret-up', dir === 'asc')}
      {caret('caret-down', dir === 'desc')}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, height: 30, paddingHorizontal: 16 },
  name: { flex: 1, flexDirection: 'row' },
  head: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  right: { justifyContent: 'flex-end' },
  caret: { height: 6, lineHeight: 6 },
});
