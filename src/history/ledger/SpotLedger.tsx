import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { SpotHistoryRow } from '@/portfolio/ledger/spotLedgerRows';
import { fmtTokenAmount } from '@/spot/holdings/fmtTokenAmount';
import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import { useSpotMarkets } from '@/spot/pairs/useSpotMarkets';
import { ReloadLine } from '@/ui/loading/ReloadLine';
import { QText } from '@/ui/QText';
import { LedgerList } from './LedgerList';
import { LedgerRow } from './LedgerRow';
import type { LedgerProps } from './PerpLedger';

const LABELS = {
  transferIn: 'assets.spotEvtTransferIn',
  transferOut: 'assets.spotEvtTransferOut',
  fromFutures: 'assets.spotEvtFromFutures',
  toFutures: 'assets.spotEvtToFutures',
  genesis: 'assets.spotEvtGenesis',
  stakingDeposit: 'assets.spotEvtStakingDeposit',
  stakingWithdraw: 'assets.spotEvtStakingWithdraw',
} as const;

/** What came to the spot wallet and left it without a trade. */
export function SpotLedger({ rows, load, isPartial, onReadMissing }: LedgerProps<SpotHistoryRow>) {
  const { t } = useTranslation('qel');
  const spot = useSpotMarkets(true);
  const markets = spot.refused ? [] : (spot.data ?? []);
  const isOld = load.phase === 'stale';
  const feeText = ({ fee, feeToken }: SpotHistoryRow) => {
    if (!fee) return null;
    const amount = fmtTokenAmount(fee);
    return feeToken
      ? t('assets.spotEvtFeeToken', { amount, token: feeToken })
      : t('assets.spotEvtFee', { amount });
  };
  return (
    <View>
      <QText size={15} weight="semi" style={styles.title}>
        {t('assets.spotWallet')}
      </QText>
      <ReloadLine on={isPartial && !isOld} onRetry={onReadMissing} />
      <LedgerList
        rows={rows}
        load={load}
        empty={{ line: t('assets.noSpotHistory30d') }}
        emptyRows={3}
        renderRow={(row, key) => {
          const coin = tokenLabel(row.token, markets);
          return (
            <LedgerRow
              key={key}
              {...row}
              label={t(LABELS[row.kind])}
              coin={coin}
              fee={feeText(row)}
              amountText={`${fmtTokenAmount(row.amount)} ${coin}`.trimEnd()}
              isOld={isOld}
            />
          );
        }}
      />
    </View>
  );
}

/** As people know it, where one pair alone tells. */
function tokenLabel(token: string, markets: readonly SpotMarket[]): string {
  const [market, ...others] = markets.filter(({ l1Name }) => l1Name === token);
  return market && others.length === 0 ? market.displayName : token;
}

const styles = StyleSheet.create({ title: { paddingTop: 12, paddingBottom: 4 } });
