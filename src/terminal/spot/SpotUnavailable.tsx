import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { SpotMarketsRead } from '@/spot/pairs/useSpotMarkets';
import { spotMarketsRead } from '@/spot/pairs/useSpotRowViews';
import { Skel } from '@/ui/loading/Skel';
import { SKEL_CHART_H } from '@/ui/loading/skeleton';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

/** In place of ticket and book while there is no pair to show. */
export function SpotUnavailable({ read }: { read: SpotMarketsRead }) {
  const { t } = useTranslation('qel');
  const { phase, retry, retrying } = useLoadPhase(spotMarketsRead(read), {
    selfRereads: read.refused,
  });
  if (read.refused || read.data) {
    return (
      <View style={styles.place}>
        <QText size={13} color={qel.sub} style={styles.text}>
          {t('spotTrade.unavailableNow')}
        </QText>
      </View>
    );
  }
  return (
    <StateSlot phase={phase} minHeight={SKEL_CHART_H} onRetry={retry} retrying={retrying}>
      <Skel.Block width="100%" height={SKEL_CHART_H} />
      <Skel.List count={3} variant="kv" />
    </StateSlot>
  );
}

const styles = StyleSheet.create({
  place: { minHeight: SKEL_CHART_H, alignItems: 'center', justifyContent: 'center' },
  text: { textAlign: 'center' },
});
