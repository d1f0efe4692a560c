import { StyleSheet } from 'react-native';
import { useIsSpotOn } from '@/spot/flags/useSpotFlags';
import { useSpotMarkets } from '@/spot/pairs/useSpotMarkets';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useRouteParams } from '@/ui/frame/useRouteParams';
import { LoadingBox } from '@/ui/loading/LoadingBox';
import { Skel } from '@/ui/loading/Skel';
import { SKEL_CHART_H } from '@/ui/loading/skeleton';
import { qel } from '@/ui/tokens';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';
import { UnavailableMarket } from '../frame/UnavailableMarket';
import { SpotHeader } from './SpotHeader';
import { SpotRoom } from './SpotRoom';

/** The page of one spot pair, as a link names it. */
export function QelSpotRoom() {
  const { index = '' } = useRouteParams();
  return (
    <ScreenHoldProvider>
      {/^\d+$/.test(index) ? <Pair index={Number(index)} /> : <UnavailableMarket title="—" />}
    </ScreenHoldProvider>
  );
}

function Pair({ index }: { index: number }) {
  const isOn = useIsSpotOn();
  const { data, refused, isError } = useSpotMarkets(isOn === true);
  const market = isOn && !refused ? data?.find((pair) => pair.index === index) : undefined;
  if (market) return <SpotRoom market={market} />;
  // Until the switches are known nobody can say that there is no such pair.
  const isKnown = isOn === false || refused || isError || data !== undefined;
  if (isOn !== null && isKnown) return <UnavailableMarket title={`#${index}`} />;
  return (
    <SafeScreenView style={styles.screen}>
      <SpotHeader index={index} />
      <LoadingBox style={styles.wait}>
        <Skel.Block height={SKEL_CHART_H} />
        <Skel.List count={3} variant="kv" />
      </LoadingBox>
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  wait: { padding: 16, gap: 12 },
});
