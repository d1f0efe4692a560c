import { StyleSheet, View } from 'react-native';
import { fmtDateTime } from '@/lib/timeFormat';
import { changeColor } from '@/ui/changeColor';
import { ExplorerLink } from '@/ui/figures/ExplorerLink';
import { DIM_OPACITY } from '@/ui/loading/Dimmed';
import { SkelText } from '@/ui/loading/SkelText';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface LedgerRowProps {
  label: string;
  /** Of which coin; the empty text where that says nothing. */
  coin: string;
  /** Epoch milliseconds. */
  time: number;
  hash: string;
  /** The hash has a page in the venue's explorer. */
  hlTx: boolean;
  amount: number;
  amountText: string;
  fee?: string | null;
  /** The list could not be read again. */
  isOld: boolean;
}

/** What came or went, and when. */
export function LedgerRow({ amount, amountText, isOld, ...row }: LedgerRowProps) {
  const tone = changeColor(amount);
  return (
    <View role="listitem" style={[styles.row, isOld && styles.old]}>
      <View style={styles.facts}>
        <QText size={13} numberOfLines={1}>
          {row.label}
          {row.coin !== '' && (
            <QText size={11} color={qel.sub}>
              {`  ${row.coin}`}
            </QText>
          )}
        </QText>
        <QText size={11} color={qel.sub}>
          {fmtDateTime(row.time)}
        </QText>
        {row.fee && (
          <QText size={11} color={qel.sub}>
            {row.fee}
          </QText>
        )}
        <ExplorerLink kind="hl" hash={row.hlTx && row.hash} />
      </View>
      <QText size={13} weight="med" color={isOld ? qel.sub : tone}>
        {amount > 0 ? '+' : ''}
        {amountText}
      </QText>
    </View>
  );
}

export const LedgerRowSkeleton = () => (
  <View style={styles.row}>
    <View style={styles.facts}>
      <SkelText width={112} size={13} />
      <SkelText width={124} size={11} />
    </View>
    <SkelText width={72} size={13} />
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 12,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderBottomColor: qel.line,
  },
  facts: { flexShrink: 1, gap: 2 },
  old: { opacity: DIM_OPACITY },
});
