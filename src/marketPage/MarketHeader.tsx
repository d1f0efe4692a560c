import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { pairLabel, splitSymbol } from '@/lib/priceFormat';
import { DexTag } from '@/ui/DexTag';
import { Tag } from '@/ui/figures/Tag';
import { BackButton } from '@/ui/frame/BackButton';
import { useGoBack } from '@/ui/frame/useGoBack';
import { QText } from '@/ui/QText';

export function MarketHeader({ symbol }: { symbol: string }) {
  const { t } = useTranslation('qel');
  const { dex } = splitSymbol(symbol);

  return (
    <View style={styles.header}>
      <BackButton onPress={useGoBack('/qhome')} />
      <QText role="heading" size={17} weight="semi" numberOfLines={1} style={styles.name}>
        {pairLabel(symbol)}
      </QText>
      <Tag text={t('markets.perp')} />
      {dex && <DexTag dex={dex} />}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 16 },
  name: { flexShrink: 1 },
});
