import { useLocalSearchParams } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { NETWORKS } from '@/funds/networks/networks';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import { AlertText } from '@/ui/AlertText';
import { AccentButton } from '@/ui/controls/AccentButton';
import { SlideToConfirm } from '@/ui/controls/SlideToConfirm';
import { HighlightedAddress } from '@/ui/figures/HighlightedAddress';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { isWithdrawable, receivedUsdc, termsOfRoute } from './review';
import { ReviewRow } from './ReviewRow';
import { SendFee } from './SendFee';
import { TopNote } from './TopNote';
import { useWithdrawConfirm } from './useWithdrawConfirm';

const WITHDRAW_HERO_MARK = 48;
/** From here on an address fits into one line of the usual size. */
const WIDE_PX = 380;

/** What is about to leave the account, and the slide that lets it go. */
export function QelWithdrawConfirm() {
  const { t } = useTranslation('qel');
  const { bottom } = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  const goBack = useGoBack('/qwithdraw');
  const asked = termsOfRoute(useLocalSearchParams());
  const { shown, isPending, isBusy, busyLabel, notice, fee, quote, isUnified, run } =
    useWithdrawConfirm(asked);
  const { destination, amountUsdc, network } = shown;
  const isSend = network === 'hyperliquid';
  const received = isPending || isWithdrawable(asked) ? receivedUsdc(shown) : '—';

  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader title={t('withdraw.reviewTitle')} onBack={goBack} isBackOff={isBusy} />
      </View>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.hero}>
          <AssetLogo symbol="USDC" size={WITHDRAW_HERO_MARK} />
          <QText size={22} weight="semi" role="heading" style={styles.centred}>
            {t('withdraw.receiveTitle', { amount: received })}
          </QText>
        </View>
        {isPending && <TopNote icon="hourglass-outline" text={t('withdraw.pendingReviewNotice')} />}
        {notice?.isGood && <TopNote icon="checkmark-circle-outline" text={notice.text} />}
        <View style={styles.card}>
          <ReviewRow name={t('withdraw.network')} value={NETWORKS[network].name} />
          <View style={styles.address}>
            <QText size={13} color={qel.sub}>
              {t('withdraw.address')}
            </QText>
            <HighlightedAddress
              address={destination || '—'}
              size={width < WIDE_PX ? 11 : 12}
              weight="med"
              accessibilityLabel={destination}
            />
          </View>
        </View>
        <View style={styles.rows}>
          <ReviewRow name={t('withdraw.withdrawalAmount')} value={`${amountUsdc || '—'} USDC`} />
          <ReviewRow
            name={t(isSend ? 'withdraw.hlActivationFee' : 'withdraw.networkFee')}
            value={
              fee ? `${fee} USDC` : <SendFee isFailed={quote.isFailed} onReload={quote.reload} />
            }
          />
          {isSend && !isPending && quote.shown?.userExists === false && (
            <QText size={12} color={qel.sub}>
              {t('withdraw.hlNeverFundedNote')}
            </QText>
          )}
          <ReviewRow
            name={t('withdraw.wallet')}
            value={t(isUnified ? 'withdraw.walletUnified' : 'withdraw.walletFutures')}
          />
        </View>
      </ScrollView>
      <View style={[styles.footer, { paddingBottom: bottom + 16 }]}>
        {/* Beside the slide that it answers: with large texts the page above scrolls. */}
        {notice && !notice.isGood && <AlertText size={13}>{notice.text}</AlertText>}
        <QText size={12} color={qel.sub} style={styles.centred}>
          {t('withdraw.reviewNote')}
        </QText>
        {isPending ? (
          <AccentButton
            title={t('withdraw.checkStatus')}
            height={48}
            busy={isBusy}
            busyTitle={busyLabel}
            onPress={run}
          />
        ) : (
          <SlideToConfirm
            label={isBusy ? busyLabel : t('withdraw.slideToConfirm')}
            accessibilityLabel={t('withdraw.confirm')}
            busy={isBusy}
            disabled={!isWithdrawable(asked)}
            onConfirm={run}
          />
        )}
      </View>
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  content: { padding: 16, gap: 16 },
  hero: { alignItems: 'center', gap: 12, paddingVertical: 8 },
  centred: { textAlign: 'center' },
  card: { gap: 12, padding: 12, borderRadius: 12, backgroundColor: qel.card },
  address: { gap: 4 },
  rows: { gap: 12 },
  footer: { gap: 12, paddingHorizontal: 16, paddingTop: 12 },
});
