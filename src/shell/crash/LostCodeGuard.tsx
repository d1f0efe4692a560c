import { useUnstableGlobalHref } from 'expo-router';
import { Component, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { isLostCode, reloadLostCode } from '@/platform/lostCode';
import { TapToReload } from '@/ui/loading/TapToReload';
import { qel } from '@/ui/tokens';

interface Caught {
  failure: unknown;
}

/** Around a page: when its code does not come, the tabs and all other pages stay as they are. */
export class LostCodeGuard extends Component<{ children: ReactNode }, { caught: Caught | null }> {
  override state = { caught: null as Caught | null };

  static getDerivedStateFromError(failure: unknown) {
    return { caught: { failure } };
  }

  override render() {
    const { caught } = this.state;
    if (!caught) return this.props.children;
    if (isLostCode(caught.failure)) return <LostPage {...caught} />;
    throw caught.failure; // for the boundary around the app
  }
}

function LostPage({ failure }: Caught) {
  const address = useUnstableGlobalHref();
  return (
    <View style={styles.page}>
      <TapToReload minHeight={240} onPress={() => void reloadLostCode(failure, address)} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', backgroundColor: qel.bg },
});
