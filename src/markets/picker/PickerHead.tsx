import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { SearchBox } from '@/ui/controls/SearchBox';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { qel } from '@/ui/tokens';
import { withColumnTapped } from '../rows/columnSort';
import type { PickerSearch } from './PickerSheet';
import { SORT_CHIPS, type PickerOrder } from './pickerSort';

export interface PickerHeadProps {
  search: PickerSearch;
  tabs: readonly string[];
  activeTab: number;
  onTab: (index: number) => void;
}

/** What stands still above the list of a picker: how to find, choose and sort. */
export function PickerHead({ search, tabs, activeTab, onTab }: PickerHeadProps) {
  const { t } = useTranslation('qel');
  const { query, setQuery, sort, setSort } = search;
  const tapColumn = (key: PickerOrder['key']) =>
    setSort({ ...sort, column: withColumnTapped(sort.column, key) });
  return (
    <View style={styles.head}>
      <SearchBox value={query} onChangeText={setQuery} placeholder={t('sheets.search')} />
      <UnderlineTabs tabs={tabs} active={activeTab} onChange={onTab} scrollable />
      <View style={styles.chips}>
        {SORT_CHIPS.map(({ labelKey }, index) => {
          const isChosen = sort.column === null && sort.chip === index;
          return (
            <Touchable
              key={labelKey}
              role="radio"
              aria-label={t(labelKey)}
              aria-checked={isChosen}
              onPress={() => setSort({ chip: index, column: null })}
              hitSlop={{ top: 8, bottom: 8, left: 3, right: 3 }}
              style={[styles.chip, isChosen && styles.chosen]}
            >
              <QText size={12} weight="med" color={isChosen ? qel.text : qel.sub}>
                {t(labelKey)}
              </QText>
            </Touchable>
          );
        })}
        <Ionicons name="list" size={16} color={qel.sub} aria-hidden style={styles.listIcon} />
      </View>
      <View style={styles.columns}>
        <Column
          title={t('sheets.name')}
          detail={t('sheets.slashVol')}
          onPress={() => tapColumn('volume')}
        />
        <Column
          title={t('sheets.lastPrice')}
          detail={t('sheets.slash24hChg')}
          onPress={() => tapColumn('change')}
        />
      </View>
    </View>
  );
}

interface ColumnProps {
  title: string;
  detail: string;
  onPress: () => void;
}

function Column({ title, detail, onPress }: ColumnProps) {
  return (
    <Touchable
      role="button"
      aria-label={title + detail}
      onPress={onPress}
      hitSlop={8}
      style={styles.column}
    >
      {[title, detail].map((text) => (
        <View key={text} style={styles.columnPart}>
          <QText size={11} color={qel.sub}>
            {text}
          </QText>
          <Ionicons name="swap-vertical" size={10} color={qel.muted} />
        </View>
      ))}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  head: { paddingHorizontal: 16, gap: 12 },
  chips: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  chip: { height: 26, justifyContent: 'center', paddingHorizontal: 10, borderRadius: 6 },
  chosen: { backgroundColor: qel.input },
  listIcon: { marginLeft: 'auto' },
  columns: { flexDirection: 'row', justifyContent: 'space-between', paddingBottom: 4 },
  column: { flexDirection: 'row', alignItems: 'center' },
  columnPart: { flexDirection: 'row', alignItems: 'center', gap: 2 },
});
