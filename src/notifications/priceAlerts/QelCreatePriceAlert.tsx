import { useNavigation, useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { useRouteParams } from '@/ui/frame/useRouteParams';
import { qel } from '@/ui/tokens';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';
import { AlertForm } from './AlertForm';
import { AlertPricesProvider } from './AlertPricesProvider';

/** Names a price, or a percent, at which the user wants to be told. */
export function QelCreatePriceAlert() {
  const { t } = useTranslation('qel');
  const symbol = useRouteParams().symbol || 'BTC';
  const goBack = useGoBack({ pathname: '/qelmarket/[symbol]', params: { symbol } });
  const showList = useShowList(symbol);
  return (
    <SafeScreenView style={styles.screen}>
      <ScreenHoldProvider>
        <View style={styles.header}>
          <QelHeader title={t('alerts.createTitle')} onBack={goBack} />
        </View>
        <AlertPricesProvider key={symbol} symbol={symbol}>
          <AlertForm symbol={symbol} onCreated={showList} />
        </AlertPricesProvider>
      </ScreenHoldProvider>
    </SafeScreenView>
  );
}

/** Back to the list that led here, or on to it. Not for somebody who has left the form meanwhile. */
function useShowList(symbol: string): () => void {
  const router = useRouter();
  const navigation = useNavigation();
  const { from } = useRouteParams();
  return () => {
    if (!navigation.isFocused()) return;
    if (from === 'list' && router.canGoBack()) router.back();
    else router.replace({ pathname: '/qalerts', params: { symbol } });
  };
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
});
