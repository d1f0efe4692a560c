import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { StarButton } from '@/markets/watchlist/StarButton';
import type { WatchKey } from '@/markets/watchlist/watchlist';
import { BackButton } from '@/ui/frame/BackButton';
import { HEADER_MIN_HEIGHT } from '@/ui/frame/QelHeader';
import { useGoBack } from '@/ui/frame/useGoBack';

interface PageHeaderProps {
  watchKey: WatchKey;
  /** Of the market, for screen readers. */
  name: string;
  /** The title, and a line under it. */
  children: ReactNode;
  right?: ReactNode;
}

export function PageHeader({ watchKey, name, children, right }: PageHeaderProps) {
  return (
    <View style={styles.header}>
      <BackButton onPress={useGoBack('/qhome')} />
      <View style={styles.titles}>{children}</View>
      <StarButton watchKey={watchKey} name={name} size={22} hitSlop={10} />
      {right}
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    minHeight: HEADER_MIN_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: 16,
  },
  titles: { flex: 1, minWidth: 0, marginLeft: -8 },
});
