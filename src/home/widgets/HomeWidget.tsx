import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { FadeAfterWait } from '@/ui/loading/FadeAfterWait';
import { StateSlot, type StateSlotProps } from '@/ui/loading/StateSlot';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { HomeRowsSkel } from './HomeRowsSkel';
import { HOME_VIEW_MORE_H, HOME_WIDGET_ROWS, homeWidgetBodyHeight } from './widgetSizes';

interface HomeWidgetProps extends Pick<StateSlotProps, 'phase' | 'onRetry' | 'retrying' | 'empty'> {
  /** Above the rows. */
  head?: ReactNode;
  /** The whole list on the markets tab. */
  more: { tab: string; cls?: 'futures' | 'spot' };
  skeletonRows?: number;
  minHeight?: number;
  /** The rows. */
  children: ReactNode;
}

/** A card with the beginning of a list. */
export function HomeWidget({
  head,
  more,
  skeletonRows = HOME_WIDGET_ROWS,
  minHeight = homeWidgetBodyHeight(HOME_WIDGET_ROWS),
  children,
  ...slot
}: HomeWidgetProps) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.card}>
      {head}
      <StateSlot {...slot} minHeight={minHeight}>
        <HomeRowsSkel count={skeletonRows} />
      </StateSlot>
      {slot.phase !== 'empty' && (
        <FadeAfterWait phase={slot.phase}>
          {children}
          <Touchable
            role="button"
            aria-label={t('home.viewMore')}
            onPress={() => pushGuarded({ pathname: '/qmarkets', params: more })}
            style={({ pressed }) => [styles.more, pressed && styles.pressed]}
          >
            <QText size={13} color={qel.sub}>
              {t('home.viewMore')}
            </QText>
            <Ionicons name="chevron-forward" size={13} color={qel.sub} />
          </Touchable>
        </FadeAfterWait>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 16, paddingVertical: 6, borderRadius: 12, backgroundColor: qel.card },
  more: {
    height: HOME_VIEW_MORE_H,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
  },
  pressed: { opacity: 0.7 },
});
