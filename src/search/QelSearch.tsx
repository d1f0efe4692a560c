import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View, type TextInput } from 'react-native';
import { SearchBox } from '@/ui/controls/SearchBox';
import { BackButton } from '@/ui/frame/BackButton';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { useRouteParams } from '@/ui/frame/useRouteParams';
import { qel } from '@/ui/tokens';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';
import { useSearchHistory } from './history/useSearchHistory';
import { useSearchLists } from './lists/useSearchLists';
import { pickFirst } from './results/pickFirst';
import { SearchResults } from './results/SearchResults';
import { HistoryChips } from './start/HistoryChips';
import { MostTraded } from './start/MostTraded';
import { useSearchField } from './useSearchField';

/** The keyboard comes once the page has slid in: both at once would stutter. */
const FOCUS_DELAY_MS = 250;

/** One field for markets, spot pairs and what the app can do. */
export function QelSearch() {
  // Around the lists as well: under the page that was opened they are not to be read again.
  return (
    <ScreenHoldProvider>
      <Search />
    </ScreenHoldProvider>
  );
}

function Search() {
  const { t } = useTranslation('qel');
  const { q = '' } = useRouteParams();
  const { text, setText, query } = useSearchField(q);
  const lists = useSearchLists();
  const box = useRef<TextInput>(null);
  useEffect(() => {
    void useSearchHistory.getState().load();
    const timer = setTimeout(() => box.current?.focus(), FOCUS_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);

  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.head}>
        <BackButton onPress={useGoBack('/qhome')} />
        <View style={styles.box}>
          <SearchBox
            ref={box}
            value={text}
            onChangeText={setText}
            onSubmit={(typed) => pickFirst(typed, lists)}
            placeholder={t('search.placeholder')}
            clearLabel={t('withdraw.clear')}
          />
        </View>
      </View>
      {query === '' ? (
        <ScrollView
          contentContainerStyle={styles.start}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
        >
          <HistoryChips lists={lists} onSearch={setText} />
          <MostTraded lists={lists} />
        </ScrollView>
      ) : (
        <SearchResults query={query} typed={text.trim()} lists={lists} />
      )}
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6, padding: 16, paddingVertical: 8 },
  box: { flex: 1 },
  start: { paddingBottom: 32 },
});
