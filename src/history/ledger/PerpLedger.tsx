import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { groupedDecimal } from '@/lib/groupedDecimal';
import { MINUS } from '@/lib/numberFormat';
import type { AssetHistoryRow } from '@/portfolio/ledger/perpLedgerRows';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import type { LoadPhaseState } from '@/ui/loading/loadPhase';
import { ReloadLine } from '@/ui/loading/ReloadLine';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { DEPOSIT } from './AccountHead';
import { LedgerList } from './LedgerList';
import { LedgerRow } from './LedgerRow';

export interface LedgerProps<Row> {
  rows: readonly Row[];
  load: LoadPhaseState<unknown>;
  /** Some rows are missing. */
  isPartial: boolean;
  onReadMissing: () => void;
}

/** The rows name themselves in English: withdrawals are found by that. */
const LABELS = {
  Deposit: 'withdraw.historyDeposit',
  Withdraw: 'withdraw.historyWithdraw',
  'Funding Fee': 'pnlDetail.funding',
  'Transfer In': 'assets.spotEvtTransferIn',
  'Transfer Out': 'assets.spotEvtTransferOut',
  'Transfer In (Spot)': 'assets.perpEvtFromSpot',
  'Transfer Out (Spot)': 'assets.perpEvtToSpot',
  'Transfer In (Sub)': 'assets.perpEvtFromSub',
  'Transfer Out (Sub)': 'assets.perpEvtToSub',
  'Vault Deposit': 'assets.perpEvtVaultDeposit',
  'Vault Create': 'assets.perpEvtVaultCreate',
  'Vault Withdraw': 'assets.perpEvtVaultWithdraw',
} as const;

const isNamed = (label: string): label is keyof typeof LABELS => Object.hasOwn(LABELS, label);

const FILTERS = [
  { kind: null, name: 'assets.filterAll' },
  { kind: 'transfer', name: 'assets.filterTransfers' },
  { kind: 'funding', name: 'assets.filterFunding' },
] as const;

interface PerpLedgerProps extends LedgerProps<AssetHistoryRow> {
  /** Its rows may come later than the others. */
  funding: LoadPhaseState<unknown>;
}

/** What the perpetual account has paid and received. */
export function PerpLedger({ rows, load, funding, isPartial, onReadMissing }: PerpLedgerProps) {
  const { t } = useTranslation('qel');
  const [shown, setShown] = useState<AssetHistoryRow['kind'] | null>(null);
  const isOld = load.phase === 'stale' || funding.phase === 'stale';
  return (
    <View>
      <View style={styles.head}>
        <QText size={15} weight="semi" style={styles.title}>
          {t('assets.history')}
        </QText>
        {FILTERS.map(({ kind, name }) => (
          <Touchable
            key={name}
            role="button"
            aria-label={t(name)}
            aria-selected={kind === shown}
            hitSlop={{ top: 8, bottom: 8 }}
            onPress={() => setShown(kind)}
            style={[styles.chip, kind === shown && styles.chosen]}
          >
            <QText size={12} color={kind === shown ? qel.text : qel.sub}>
              {t(name)}
            </QText>
          </Touchable>
        ))}
      </View>
      <ReloadLine on={isPartial && !isOld} onRetry={onReadMissing} />
      <LedgerList
        key={shown}
        rows={shown ? rows.filter(({ kind }) => kind === shown) : rows}
        load={load}
        due={shown === 'transfer' ? undefined : funding}
        empty={{
          line: t('assets.noHistory30d'),
          actionLabel: t('assets.deposit'),
          onAction: () => pushGuarded(DEPOSIT),
        }}
        emptyRows={6}
        renderRow={(row, key) => (
          <LedgerRow
            key={key}
            {...row}
            label={isNamed(row.label) ? t(LABELS[row.label]) : row.label}
            amountText={groupedDecimal(row.amount, 6, 2).replace('-', MINUS)}
            isOld={isOld}
          />
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingBottom: 4 },
  title: { flex: 1 },
  chip: { height: 28, justifyContent: 'center', paddingHorizontal: 10, borderRadius: 6 },
  chosen: { backgroundColor: qel.input },
});
