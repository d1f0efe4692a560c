import { useTranslation } from 'react-i18next';
import { Linking, StyleSheet } from 'react-native';
import { attempt } from '@/core/attempt';
import type { NetworkId } from '@/funds/networks/networks';
import { Touchable } from '@/ui/controls/Touchable';
import { explorerTxUrl } from '@/ui/figures/explorerTxUrl';
import { QText } from '@/ui/QText';

interface TxidValueProps {
  network: NetworkId;
  hash: string;
}

/** A transaction, which leads to its page at the explorer where it has one. */
export function TxidValue({ network, hash }: TxidValueProps) {
  const { t } = useTranslation('common');
  const url = explorerTxUrl(network === 'hyperliquid' ? 'hl' : 'arbitrum', hash);
  const text = (
    <QText size={15} style={[styles.hash, url && styles.linked]}>
      {hash}
    </QText>
  );
  if (!url) return text;
  return (
    <Touchable
      role="link"
      aria-label={t('viewOnExplorer')}
      onPress={() => attempt(() => Linking.openURL(url))}
    >
      {text}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  hash: { textAlign: 'right' },
  linked: { textDecorationLine: 'underline' },
});
