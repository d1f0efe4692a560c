import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { useAckStops } from '@/execution/stops/useAckStops';
import { userMessage } from '@/i18n/userMessage';
import { Button } from '@/ui/controls/Button';
import { useAction } from '@/ui/controls/useAction';
import { Divider } from '@/ui/Divider';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, radii, spacing } from '@/ui/tokens';
import { Badge } from '../../kit/Badge';
import { DetailRow } from '../../kit/DetailRow';
import { fmtCoinPrice } from '../../prices/coinPrice';
import { rearmChange } from './stopsEntries';
import type { ManagedPosition } from './useManagedPosition';
import { useStopsRun } from './useStopsRun';

interface StopsRearmPromptProps {
  position: ManagedPosition;
  /** It is a sample. */
  disabled: boolean;
  isOpen: () => boolean;
  onDone?: () => void;
}

/** Stops that are saved, and that the venue does not know: they protect nothing yet. */
export function StopsRearmPrompt({ position, disabled, isOpen, onDone }: StopsRearmPromptProps) {
  const { t } = useTranslation('qel');
  const isLive = useAuth().mode === 'privy';
  const { row, szDecimals } = position;
  const { previousStopLoss, previousTakeProfit } = row;
  const change = rearmChange(position);
  const stops = useStopsRun(isOpen);
  const { mutateAsync: acknowledge } = useAckStops();

  async function arm() {
    if (disabled) return stops.refuse('Fixture position — arming is disabled.');
    if (!isLive) return stops.refuse(t('manage.tpslTestnet'));
    if (change && (await stops.run(change))) onDone?.();
  }
  const { run: dismiss, busy: isDismissing } = useAction(async () => {
    if (disabled) return stops.refuse('Fixture position — dismiss is disabled.');
    stops.clear();
    try {
      await acknowledge({ positionId: row.id });
      onDone?.();
    } catch (error) {
      stops.refuse(userMessage(error, t, "Couldn't dismiss — try again."));
    }
  });

  const { question } = stops;
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Text variant="heading">Confirm your stops</Text>
        <Badge tone="warning" label="NOT ARMED" />
      </View>
      <Text variant="caption">
        These were saved before stops ran at the exchange — they are not protecting this position
        yet. Arm them as live exchange orders, or dismiss them.
      </Text>
      <Divider />
      {previousStopLoss && (
        <DetailRow
          name="Stop loss"
          value={fmtCoinPrice(previousStopLoss, szDecimals)}
          color={colors.pnl.loss}
        />
      )}
      {previousTakeProfit && (
        <DetailRow
          name="Take profit"
          value={fmtCoinPrice(previousTakeProfit, szDecimals)}
          color={colors.pnl.profit}
        />
      )}
      {question ? (
        <>
          <Divider />
          <Text color={colors.margin.danger}>
            A stop sits at or beyond your estimated liquidation at{' '}
            {fmtCoinPrice(question.liquidationPx, szDecimals)} — it can never fire. Arm anyway only
            if you understand it won&apos;t protect you.
          </Text>
          <View style={styles.buttons}>
            <Button variant="ghost" title="Back" onPress={stops.clear} style={styles.button} />
            <Button
              variant="destructive"
              title="Arm anyway"
              onPress={() => question.answer(true)}
              style={styles.button}
            />
          </View>
        </>
      ) : (
        <>
          {stops.trouble !== null && (
            <Text role="alert" color={colors.pnl.loss}>
              {stops.trouble}
            </Text>
          )}
          {disabled && <Badge tone="warning" label="Fixture — actions disabled" />}
          <View style={styles.buttons}>
            <Button
              variant="ghost"
              title="Dismiss"
              disabled={stops.busy || isDismissing}
              onPress={() => void dismiss()}
              style={styles.button}
            />
            <Button
              title="Arm at exchange"
              loading={stops.busy}
              disabled={isDismissing || change === null}
              onPress={() => void arm()}
              style={styles.button}
            />
          </View>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: spacing.sm,
    padding: spacing.lg,
    borderWidth: hairlineWidth,
    borderColor: colors.margin.caution,
    borderRadius: radii.card,
    backgroundColor: colors.bg.raised,
  },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
  buttons: { flexDirection: 'row', gap: spacing.sm },
  button: { flex: 1, paddingHorizontal: spacing.sm },
});
