import { useIsAuthenticated } from '@/auth/authContext';
import { useSpotFlags } from '@/spot/flags/useSpotFlags';
import { BasisSection } from './cards/BasisSection';
import { FundingSection } from './cards/FundingSection';
import { OpenInterestSection } from './cards/OpenInterestSection';
import { TakerSection } from './cards/TakerSection';

interface MarketDataTabProps {
  symbol: string;
  /** Per hour, as a fraction, as it stands now. */
  fundingRate?: number;
  szDecimals?: number;
}

/** What stands behind a market's price. */
export function MarketDataTab({ symbol, fundingRate, szDecimals }: MarketDataTabProps) {
  return (
    <>
      {/* The backend tells its figures to users only. */}
      {useIsAuthenticated() && <BackendSections symbol={symbol} szDecimals={szDecimals} />}
      <FundingSection symbol={symbol} fundingRate={fundingRate} />
    </>
  );
}

function BackendSections({ symbol, szDecimals }: Omit<MarketDataTabProps, 'fundingRate'>) {
  const { takerVolumeEnabled } = useSpotFlags();
  return (
    <>
      <OpenInterestSection symbol={symbol} />
      {takerVolumeEnabled !== false && <TakerSection symbol={symbol} szDecimals={szDecimals} />}
      <BasisSection symbol={symbol} szDecimals={szDecimals} />
    </>
  );
}
