import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import type { Insets, StyleProp, ViewStyle } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { qel } from '@/ui/tokens';
import { useIsWatched, useWatchlist, type WatchKey } from './watchlist';

interface StarButtonProps {
  watchKey: WatchKey;
  /** Of the market, for screen readers. */
  name: string;
  size?: number;
  hitSlop?: number | Insets;
  style?: StyleProp<ViewStyle>;
}

/** Stars a market, or takes its star off. */
export function StarButton({ watchKey, name, size = 18, hitSlop = 8, style }: StarButtonProps) {
  const { t } = useTranslation('qel');
  const isWatched = useIsWatched(watchKey);
  const toggle = useWatchlist((watchlist) => watchlist.toggle);
  return (
    <Touchable
      role="checkbox"
      aria-label={`${t('sheets.favorites')}: ${name}`}
      aria-checked={isWatched}
      onPress={() => toggle(watchKey)}
      hitSlop={hitSlop}
      style={style}
    >
      <Ionicons
        name={isWatched ? 'star' : 'star-outline'}
        size={size}
        color={isWatched ? qel.accent : qel.muted}
      />
    </Touchable>
  );
}
