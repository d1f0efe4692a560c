import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AccentButton } from '@/ui/controls/AccentButton';
import { BackButton } from '@/ui/frame/BackButton';
import { leavePages } from '@/ui/frame/leavePages';
import { HEADER_MIN_HEIGHT } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface UnavailableMarketProps {
  title: string;
  /** Beside the title. */
  tags?: ReactNode;
  /** The market's full name. */
  name?: string;
}

/** The page of a market that the app does not have. */
export function UnavailableMarket({ title, tags, name }: UnavailableMarketProps) {
  const { t } = useTranslation('qel');
  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <BackButton onPress={useGoBack('/qhome')} />
        <QText role="heading" size={17} weight="semi" numberOfLines={1} style={styles.title}>
          {title}
        </QText>
        {tags}
      </View>
      <View style={styles.message}>
        <Ionicons name="alert-circle-outline" size={36} color={qel.muted} aria-hidden />
        {name && (
          <QText size={15} weight="semi" style={styles.text}>
            {name}
          </QText>
        )}
        <QText size={13} color={qel.sub} style={styles.text}>
          {t('markets.unavailableInApp')}
        </QText>
        <AccentButton
          title={t('growth.openMarkets')}
          onPress={() => leavePages('/qmarkets')}
          style={styles.button}
        />
      </View>
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: {
    minHeight: HEADER_MIN_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 16,
  },
  title: { flexShrink: 1 },
  message: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 10, padding: 32 },
  text: { textAlign: 'center' },
  button: { alignSelf: 'center', minWidth: 160, marginTop: 8 },
});
