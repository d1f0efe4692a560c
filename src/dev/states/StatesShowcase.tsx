/*
 * Puts all examples on one scrolling page under a row of phase tabs and a retrying switch. The
 * chosen phase goes down to the surfaces, LiveValues and SheetStatus, which keep no phase of their
 * own; the switch goes to the surfaces and SheetStatus. LiveRun, Buttons and HeldSheet run on
 * their own state and take neither.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { qel } from '@/ui/tokens';
import { DevPage } from '../frame/DevPage';
import { SwitchRow } from '../frame/SwitchRow';
import { Buttons } from './Buttons';
import { HeldSheet } from './HeldSheet';
import { LiveRun } from './LiveRun';
import { LiveValues } from './LiveValues';
import { SHOWCASE_PHASES } from './samples';
import { SheetStatus } from './SheetStatus';
import { Surface } from './Surface';
import { SURFACES } from './surfaces';

/** For developers: every phase of a load on the surfaces of the main family. All values are made up. */
export function StatesShowcase() {
  // The state is an index into SHOWCASE_PHASES. Looking it up by name, which gives 1 here, keeps
  // the first tab right when the list is reordered.
  const [tab, setTab] = useState(SHOWCASE_PHASES.indexOf('placeholder'));
  const [retrying, setRetrying] = useState(false);
  // The fallback covers an index outside the list, for which the lookup gives undefined.
  const phase = SHOWCASE_PHASES[tab] ?? 'placeholder';

  // The controls stand outside the ScrollView and so stay in reach while the examples scroll.
  return (
    <DevPage title="Load states">
      <View style={styles.controls}>
        <UnderlineTabs tabs={SHOWCASE_PHASES} active={tab} onChange={setTab} size={13} scrollable />
        <SwitchRow name="retrying" value={retrying} onChange={setRetrying} />
      </View>
      <ScrollView
        testID="showcase-scroll"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.content}
      >
        {SURFACES.map((surface) => (
          <Surface key={surface.id} {...surface} phase={phase} retrying={retrying} />
        ))}
        <LiveRun />
        <Buttons />
        <LiveValues phase={phase} />
        <SheetStatus phase={phase} retrying={retrying} />
        <HeldSheet />
      </ScrollView>
    </DevPage>
  );
}

const styles = StyleSheet.create({
  controls: {
    gap: 8,
    paddingHorizontal: 16,
    paddingBottom: 10,
    borderBottomWidth: 1,
    borderBottomColor: qel.line,
  },
  content: { gap: 28, paddingTop: 16, paddingBottom: 48 },
});
