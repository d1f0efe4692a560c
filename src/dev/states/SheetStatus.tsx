/*
 * Shows a load inside a card, with a status line and a button below it, in the phase it is given.
 * The slot, the two rows and the status line all follow that one phase, the line by way of
 * SHOWCASE_SHEET_STATUS. The button has to keep its distance from the top of the block in every
 * phase, which the showcase test checks.
 */
import { StyleSheet, View } from 'react-native';
import { AccentButton } from '@/ui/controls/AccentButton';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FadeIn } from '@/ui/loading/FadeIn';
import { hasContent, type LoadPhase } from '@/ui/loading/loadPhase';
import { ReloadScope } from '@/ui/loading/ReloadScope';
import { Skel } from '@/ui/loading/Skel';
import { SKEL_ROW_H } from '@/ui/loading/skeleton';
import { StateSlot } from '@/ui/loading/StateSlot';
import { SheetStatusLine } from '@/ui/sheets/SheetStatusLine';
import { qel } from '@/ui/tokens';
import { Block } from './Block';
import { KvExample } from './KvExample';
import { doNothing, SHOWCASE_SHEET_STATUS } from './samples';

/** A load within a sheet, above a button that has to stay under the thumb. */
export function SheetStatus({ phase, retrying }: { phase: LoadPhase; retrying: boolean }) {
  // Only failed has the kind reload, which retrying turns into checking further down; stale stays
  // an error even while retrying is on.
  const { kind, text } = SHOWCASE_SHEET_STATUS[phase];
  // The slot reserves two kv rows, as many as the skeleton and the content have. Both titles of
  // the button begin with Confirm, and the test finds it by that, busy or not.
  return (
    <Block
      id="sheetstatus"
      title={'On a card (tone="card") + SheetStatusLine — the button below never moves'}
    >
      <View style={styles.card}>
        <ReloadScope>
          <StateSlot
            phase={phase}
            gutter={0}
            minHeight={SKEL_ROW_H.kv * 2}
            onRetry={doNothing}
            retrying={retrying}
            empty={{ line: 'No stops are set' }}
          >
            <Skel.List variant="kv" tone="card" count={2} />
          </StateSlot>
          {hasContent(phase) && (
            <FadeIn>
              <Dimmed on={phase === 'stale'}>
                <KvExample name="Take Profit" value="82,000.0" />
                <KvExample name="Stop Loss" value="76,400.0" />
              </Dimmed>
            </FadeIn>
          )}
          <SheetStatusLine
            kind={kind === 'reload' && retrying ? 'checking' : kind}
            text={text}
            onReload={doNothing}
          />
        </ReloadScope>
        <AccentButton title="Confirm" busy={phase === 'refreshing'} busyTitle="Confirming…" />
      </View>
    </Block>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 16, padding: 16, borderRadius: 8, backgroundColor: qel.card },
});
