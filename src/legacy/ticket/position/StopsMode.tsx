import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import type { BracketKind } from '@/execution/stops/bracketTriggers';
import type { TpslBracket } from '@/positions/sheets/stops/stopPlan';
import { useArmedStops } from '@/positions/sheets/stops/useArmedStops';
import { IS_MAINNET } from '@/settings/posture';
import { Button } from '@/ui/controls/Button';
import { Input } from '@/ui/controls/Input';
import { Text } from '@/ui/Text';
import { colors, radii, spacing, tint, tintOpacity } from '@/ui/tokens';
import { liveMarkOf } from '@/venue/market';
import { Badge } from '../../kit/Badge';
import { ErrorState } from '../../kit/ErrorState';
import { Skeleton } from '../../kit/Skeleton';
import { fmtCoinPrice } from '../../prices/coinPrice';
import { ManageFrame, type ManageFrameProps } from './ManageFrame';
import { armedTexts, stopsAsked, type StopTexts } from './stopsEntries';
import { useStopsRun } from './useStopsRun';

interface StopsModeProps extends ManageFrameProps {
  opening: number;
  /** As they were sent. */
  onArmed: (texts: StopTexts) => void;
}

/** Changes take profit and stop loss. The boxes begin with what is armed at the venue. */
export function StopsMode({ opening, onArmed, ...frame }: StopsModeProps) {
  const { mode, walletAddress } = useAuth();
  const wallet = (mode === 'privy' && walletAddress) || null;
  const { bracket, isFailed, retry } = useArmedStops(wallet, frame.position, opening);
  if (bracket) {
    return <StopBoxes {...frame} bracket={bracket} isLive={wallet !== null} onArmed={onArmed} />;
  }
  return (
    <ManageFrame {...frame}>
      {isFailed ? <ErrorState onRetry={retry} /> : <Skeleton height={52} />}
    </ManageFrame>
  );
}

interface StopBoxesProps extends Omit<StopsModeProps, 'opening'> {
  bracket: TpslBracket;
  isLive: boolean;
}

const BOXES = [
  ['tp', 'manage.takeProfit'],
  ['sl', 'manage.stopLoss'],
] as const satisfies [BracketKind, string][];

function StopBoxes({ bracket, isLive, onArmed, ...frame }: StopBoxesProps) {
  const { t } = useTranslation('qel');
  const { position, isOpen } = frame;
  const { row, figures, szDecimals, isFixture } = position;
  const [texts, setTexts] = useState<StopTexts>(() =>
    isLive ? armedTexts(bracket) : { tp: row.takeProfit ?? '', sl: row.stopLoss ?? '' },
  );
  const stops = useStopsRun(isOpen);
  const { question } = stops;

  async function update() {
    if (isFixture) return stops.refuse(t('manage.fixtureDisabled'));
    if (!isLive) return stops.refuse(t('manage.tpslTestnet'));
    const asked = stopsAsked(texts, bracket, position, liveMarkOf(figures.coin) ?? figures.mark);
    if (asked === 'nothing') return frame.onMode('menu');
    if ('problem' in asked) return stops.refuse(t(asked.problem));
    if (await stops.run(asked.change)) onArmed(texts);
  }

  return (
    <ManageFrame
      {...frame}
      trouble={stops.trouble ?? frame.trouble}
      action={
        question ? (
          <Button title={t('manage.armAnyway')} onPress={() => question.answer(true)} />
        ) : (
          <Button
            title={t('manage.updateTpsl')}
            loading={stops.busy}
            onPress={() => void update()}
          />
        )
      }
    >
      <View style={styles.pair}>
        {BOXES.map(([kind, label]) => (
          <View key={kind} style={styles.half}>
            <Input
              mono
              label={t(label)}
              keyboardType="decimal-pad"
              placeholder="—"
              value={texts[kind]}
              editable={!stops.busy}
              onChangeText={(text) => {
                stops.clear();
                setTexts({ ...texts, [kind]: text });
              }}
            />
          </View>
        ))}
      </View>
      {question && (
        <View style={styles.warning}>
          <Text variant="caption" color={colors.margin.danger}>
            {t('manage.triggerAtLiq')}
            {fmtCoinPrice(question.liquidationPx, szDecimals)}
            {t('manage.confirmArmAnyway')}
          </Text>
        </View>
      )}
      {isLive && !IS_MAINNET && <Badge tone="warning" label={t('manage.testnetTpslBadge')} />}
    </ManageFrame>
  );
}

const styles = StyleSheet.create({
  pair: { flexDirection: 'row', gap: spacing.md },
  half: { flex: 1 },
  warning: {
    padding: spacing.md,
    borderRadius: radii.button,
    backgroundColor: tint(colors.margin.danger, tintOpacity.chip),
  },
});
