import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { preloadChart } from '@/chart/intervals/preloadChart';
import { PairTitle } from '@/markets/picker/PairTitle';
import { PriceAlertBell } from '@/notifications/priceAlerts/PriceAlertBell';
import { BackButton } from '@/ui/frame/BackButton';
import { useGoBack } from '@/ui/frame/useGoBack';

export function MarketHeader({ symbol }: { symbol: string }) {
  const router = useRouter();
  return (
    <View style={styles.header}>
      <BackButton onPress={useGoBack('/qhome')} />
      <PairTitle
        symbol={symbol}
        onSelect={(chosen) => router.setParams({ symbol: chosen })}
        onAhead={preloadChart}
      />
      <PriceAlertBell symbol={symbol} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 16 },
});
