import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { usePageFootHeight, useTabFootHeight } from '@/ui/frame/pageFeet';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, radii, spacing } from '@/ui/tokens';
import { useVenueFeedStale } from '@/venue/connection/useVenueFeedStale';
import { useBackendOnline } from './useBackendOnline';

const ABOVE_TABS = 52;
const ABOVE_FOOT = 4;

/** Says when prices stand still. Mounted for the app's whole life, it keeps the health probe going. */
export function OfflineBanner({ children }: { children: ReactNode }) {
  const { t } = useTranslation();
  useBackendOnline();
  const text = useVenueFeedStale() ? t('venuePricesPaused') : undefined;
  const { bottom } = useSafeAreaInsets();
  const aboveTabs = bottom + ABOVE_TABS + useTabFootHeight();
  const aboveFoot = usePageFootHeight() + ABOVE_FOOT;
  return (
    <>
      {children}
      {text && (
        <View role="status" style={[styles.note, { bottom: Math.max(aboveTabs, aboveFoot) }]}>
          <Text variant="caption" color={colors.text.secondary}>
            {text}
          </Text>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  // Over the page: it comes and goes with the network, and nothing may move for it. At the foot it
  // hides neither what the market is called nor what became of an order.
  note: {
    position: 'absolute',
    alignSelf: 'center',
    paddingHorizontal: spacing.md,
    paddingVertical: 2,
    borderRadius: radii.pill,
    borderWidth: hairlineWidth,
    borderColor: colors.border.hairline,
    backgroundColor: colors.bg.overlay,
    pointerEvents: 'none',
  },
});
