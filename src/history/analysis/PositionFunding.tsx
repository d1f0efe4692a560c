import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useIsAuthenticated } from '@/auth/authContext';
import { useMarketUniverse } from '@/markets/useMarketUniverse';
import { usePortfolio } from '@/portfolio/usePortfolio';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { UNKNOWN } from './analysisText';
import { FundingRow } from './FundingRow';

/** The present funding of each open position, followed while this is in view. */
export function PositionFunding({ hidden }: { hidden: boolean }) {
  const { t } = useTranslation('qel');
  const isSignedIn = useIsAuthenticated();
  const { data } = usePortfolio(isSignedIn);
  const { allAssets } = useMarketUniverse();
  const positions = isSignedIn ? data?.positions : undefined;
  return (
    <View>
      <QText weight="semi" role="heading">
        {t('pnl.realtimeFundingRateOfPositions')}
      </QText>
      {positions?.map((position) => (
        <FundingRow
          key={position.id}
          position={position}
          listedRate={allAssets.find(({ symbol }) => symbol === position.symbol)?.fundingRate}
          hidden={hidden}
        />
      ))}
      {!positions?.length && (
        <QText size={12} color={qel.sub} style={styles.none}>
          {positions ? t('pnl.noOpenPositions') : UNKNOWN}
        </QText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ none: { textAlign: 'center', paddingVertical: 32 } });
