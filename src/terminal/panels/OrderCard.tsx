import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { PanelButton } from '@/ui/controls/PanelButton';
import { DexTag } from '@/ui/DexTag';
import { Tag } from '@/ui/figures/Tag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface OrderCardProps {
  /** The name of its market. */
  pair: string;
  /** What tells the order from all others, for whoever doesn't see its card. */
  name: string;
  tag: string;
  /** Of a builder's market, whose name may stand on two of them. */
  dex?: string | null;
  /** Stands beside the tag. */
  isBuy?: boolean;
  isCancelling: boolean;
  /** Null: it cannot be cancelled yet. */
  onCancel: (() => void) | null;
  /** Stands beside the button that cancels. */
  action?: ReactNode;
  children: ReactNode;
}

export function OrderCard({
  pair,
  name,
  tag,
  dex,
  isBuy,
  isCancelling,
  onCancel,
  action,
  children,
}: OrderCardProps) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <View style={styles.names}>
          <QText size={14} weight="semi" numberOfLines={1}>
            {pair}
          </QText>
          <Tag text={tag} />
          {dex && <DexTag dex={dex} />}
          {isBuy !== undefined && <SideText isBuy={isBuy} />}
        </View>
        {action}
        <PanelButton
          title={t('terminal.cancel')}
          about={name}
          busy={isCancelling}
          disabled={!onCancel}
          onPress={onCancel ?? undefined}
        />
      </View>
      {children}
    </View>
  );
}

export function SideText({ isBuy }: { isBuy: boolean }) {
  const { t } = useTranslation('qel');
  return (
    <QText size={12} weight="med" color={isBuy ? qel.up : qel.down}>
      {t(isBuy ? 'terminal.buy' : 'terminal.sell')}
    </QText>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8, paddingVertical: 12, borderBottomWidth: 1, borderBottomColor: qel.line },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  // Beside long buttons they take another line: which market it is must not be cut.
  names: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
});
