/*
 * Plays a fake read from start to answer, with chips that choose its delay and outcome.
 * useFakeRead holds the state of the read, asRead and useLoadPhase turn it into a phase, and the
 * market rows appear once hasContent accepts that phase. The rows are always the sample markets;
 * the numbers the read answers with are not drawn.
 */
import { StyleSheet, View } from 'react-native';
import { KitButton } from '@/ui/controls/KitButton';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FadeIn } from '@/ui/loading/FadeIn';
import { asRead, hasContent } from '@/ui/loading/loadPhase';
import { ReloadScope } from '@/ui/loading/ReloadScope';
import { Skel } from '@/ui/loading/Skel';
import { SKEL_ROW_H } from '@/ui/loading/skeleton';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { qel } from '@/ui/tokens';
import { Block } from './Block';
import { MarketRowExample } from './MarketRowExample';
import { SHOWCASE_MARKETS } from './samples';
import { useFakeRead } from './useFakeRead';

/** A load that can be watched from its start to its answer. */
export function LiveRun() {
  const { run, start, reset, ...read } = useFakeRead();
  // Only reset raises run, so the hook gets a new key after a reset, while a second start keeps
  // the key and with it counts as the same read.
  const { phase, retry, retrying } = useLoadPhase(asRead(read), { key: run });
  // A press during a pending read replaces it: 6 s followed by 0.2 s gives one answer, 200 ms
  // after the second press. A failing start after a successful one keeps the old data beside the
  // error.
  const chips = [
    { id: '200', title: '0.2 s', press: () => start(200, false) },
    { id: '2000', title: '2 s', press: () => start(2000, false) },
    { id: '6000', title: '6 s', press: () => start(6000, false) },
    { id: '1000-fail', title: 'fail in 1 s', press: () => start(1000, true) },
    { id: 'reset', title: 'reset', press: reset, color: qel.sub },
  ];

  // The slot reserves the height of all sample rows, and the skeleton draws as many, so both
  // follow when a market is added to the list.
  return (
    <Block
      id="live"
      title="Live run — a fake read through useLoadPhase"
      note={{ id: 'phase', text: `phase: ${phase}${retrying ? ' · retrying' : ''}` }}
    >
      <View style={styles.chips}>
        {chips.map(({ id, title, press, color = qel.text }) => (
          <View key={id} testID={`showcase-live-${id}`}>
            <KitButton
              title={title}
              onPress={press}
              height={30}
              textSize={12}
              fill={qel.input}
              color={color}
              weight="med"
              style={styles.chip}
            />
          </View>
        ))}
      </View>
      <StateSlot variant="strip" phase={phase} />
      <ReloadScope>
        <StateSlot
          phase={phase}
          minHeight={SKEL_ROW_H.market * SHOWCASE_MARKETS.length}
          onRetry={retry}
          retrying={retrying}
        >
          <Skel.List variant="market" count={SHOWCASE_MARKETS.length} />
        </StateSlot>
      </ReloadScope>
      {hasContent(phase) && (
        <FadeIn>
          <Dimmed on={phase === 'stale'}>
            {SHOWCASE_MARKETS.map((market) => (
              <MarketRowExample key={market.base} {...market} />
            ))}
          </Dimmed>
        </FadeIn>
      )}
    </Block>
  );
}

const styles = StyleSheet.create({
  chips: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 8,
    paddingHorizontal: 16,
    paddingBottom: 8,
  },
  chip: { paddingHorizontal: 12, borderRadius: 6 },
});
