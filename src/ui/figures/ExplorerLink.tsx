import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Linking, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { attempt } from '@/core/attempt';
import { Touchable } from '../controls/Touchable';
import { QText } from '../QText';
import { qel } from '../tokens';
import { explorerTxUrl, type ExplorerKind } from './explorerTxUrl';

interface ExplorerLinkProps {
  kind: ExplorerKind;
  hash: unknown;
  /** Stands in its place when the transaction has no page. */
  fallback?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

export function ExplorerLink({ kind, hash, fallback = null, style }: ExplorerLinkProps) {
  const { t } = useTranslation('common');
  const url = explorerTxUrl(kind, hash);
  if (!url) return fallback;
  return (
    <Touchable
      role="link"
      aria-label={t('viewOnExplorer')}
      hitSlop={{ top: 12, bottom: 12, left: 8, right: 8 }}
      onPress={() => attempt(() => Linking.openURL(url))}
      style={({ pressed }) => [styles.link, pressed && styles.pressed, style]}
    >
      <QText size={12} color={qel.sub}>
        {t('viewOnExplorer')}
      </QText>
      <Ionicons name="open-outline" size={12} color={qel.sub} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  link: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 4 },
  pressed: { opacity: 0.6 },
});
