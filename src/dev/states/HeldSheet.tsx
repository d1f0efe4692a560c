/*
 * Opens a sheet on a fixed target and lets a switch choose how it goes away. The subject lives in
 * current: the button sets it and close clears it. With the switch on, the target and the open
 * flag come from useHeldSheetTarget, which is told through onClosed when the sheet has gone; with
 * it off, they come straight from current.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AccentButton } from '@/ui/controls/AccentButton';
import { DarkButton } from '@/ui/controls/DarkButton';
import { QText } from '@/ui/QText';
import { SheetModal } from '@/ui/sheets/SheetModal';
import { useHeldSheetTarget } from '@/ui/sheets/useHeldSheetTarget';
import { qel } from '@/ui/tokens';
import { SwitchRow } from '../frame/SwitchRow';
import { Block } from './Block';
import { KvExample } from './KvExample';

const TARGET = { pair: 'BTC/USDC', size: '0.150' };

/** What a sheet looks like on its way out, with its subject and without. */
export function HeldSheet() {
  const [current, setCurrent] = useState<typeof TARGET | null>(null);
  const [isHeld, setIsHeld] = useState(true);
  const held = useHeldSheetTarget(current);
  // With the switch off, close makes target null and open false in the same render, so SheetModal
  // is unmounted at once and never sees open as false. The hook above runs in both cases, because
  // hooks must not be called conditionally.
  const { target, open } = isHeld ? held : { target: current, open: current !== null };
  const close = () => setCurrent(null);

  return (
    <Block id="heldsheet" title="useHeldSheetTarget — close the sheet with and without it">
      <View style={styles.controls}>
        <DarkButton
          title="Open the sheet"
          onPress={() => setCurrent(TARGET)}
          style={styles.button}
        />
        <SwitchRow name="hold the target" value={isHeld} onChange={setIsHeld} />
      </View>
      {target && (
        <SheetModal open={open} onClose={close} onClosed={held.onClosed}>
          <View testID="showcase-sheet-panel" style={styles.panel}>
            <QText size={16} weight="semi">
              {`Close ${target.pair}`}
            </QText>
            <KvExample name="Size" value={target.size} />
            <KvExample name="Estimated PNL" value="+128.40" color={qel.up} />
            <AccentButton title="Confirm" onPress={close} />
          </View>
        </SheetModal>
      )}
    </Block>
  );
}

const styles = StyleSheet.create({
  controls: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  button: { flex: 1 },
  panel: { gap: 8, padding: 16, paddingBottom: 32 },
});
