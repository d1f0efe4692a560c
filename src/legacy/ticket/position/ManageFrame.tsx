import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { DevBadge } from '@/ui/DevBadge';
import { Divider } from '@/ui/Divider';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { DetailRow } from '../../kit/DetailRow';
import { TallForm } from '../../kit/TallForm';
import { fmtCoinPrice } from '../../prices/coinPrice';
import { ActionTab } from './ActionTab';
import { PositionFigures } from './PositionFigures';
import { StopsRearmPrompt } from './StopsRearmPrompt';
import type { ManagedPosition } from './useManagedPosition';

export type ManageMode = 'menu' | 'tpsl' | 'edit' | 'close';

/** What all ways to change a position share. */
export interface ManageFrameProps {
  position: ManagedPosition;
  mode: ManageMode;
  onMode: (mode: ManageMode) => void;
  isOpen: () => boolean;
  /** Why the position was not closed. */
  trouble: string | null;
}

interface ManageFrameParts extends ManageFrameProps {
  /** The button that does it. */
  action?: ReactNode;
  children?: ReactNode;
}

const MODES = [
  ['tpsl', 'manage.changeTpsl', colors.margin.caution],
  ['edit', 'manage.editPosition', colors.text.primary],
  ['close', 'manage.close', colors.pnl.loss],
] as const;

export function ManageFrame({
  position,
  mode,
  onMode,
  isOpen,
  trouble,
  action,
  children,
}: ManageFrameParts) {
  const { t } = useTranslation('qel');
  const { stops, hasUnarmedStops, szDecimals, isFixture } = position;
  const pricesOf = (stop: readonly string[]) =>
    stop.map((price) => fmtCoinPrice(price, szDecimals)).join(' / ') || '—';
  return (
    <TallForm
      foot={
        (action || trouble) && (
          <>
            {trouble && (
              <Text role="alert" color={colors.pnl.loss}>
                {trouble}
              </Text>
            )}
            {action}
          </>
        )
      }
    >
      <View style={styles.facts}>
        {isFixture && <DevBadge />}
        <PositionFigures position={position} />
        {hasUnarmedStops ? (
          <StopsRearmPrompt position={position} disabled={isFixture} isOpen={isOpen} />
        ) : (
          <>
            <DetailRow
              name={t('manage.takeProfit')}
              value={pricesOf(stops.tp)}
              color={stops.tp.length > 0 ? colors.pnl.profit : undefined}
            />
            <DetailRow
              name={t('manage.stopLoss')}
              value={pricesOf(stops.sl)}
              color={stops.sl.length > 0 ? colors.pnl.loss : undefined}
            />
          </>
        )}
        <Divider />
        <View style={styles.tabs}>
          {MODES.map(([id, label, tone]) => (
            <ActionTab
              key={id}
              label={t(label)}
              tone={tone}
              active={id === mode}
              onPress={() => onMode(id === mode ? 'menu' : id)}
            />
          ))}
        </View>
      </View>
      {children}
    </TallForm>
  );
}

const styles = StyleSheet.create({
  facts: { gap: spacing.sm },
  tabs: { flexDirection: 'row', gap: spacing.sm },
});
