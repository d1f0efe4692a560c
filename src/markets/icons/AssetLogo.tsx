import { useState } from 'react';
import { baseCoin } from '@/lib/baseCoin';
import { SvgPicture } from '@/platform/SvgPicture';
import { colors } from '@/ui/tokens';
import type { AssetIconState } from './assetIconState';
import { CategoryBadge } from './CategoryBadge';
import { hip3Category } from './hip3Category';
import { cmcIconUrl, hlIconUrl } from './logoAddresses';
import { LogoCircle, LogoLetter } from './LogoCircle';
import { LogoImage } from './LogoImage';
import { useRemoteSvg } from './remoteSvg';
import { useAssetIconSvg } from './useAssetIconSvg';
import { useLogoPicture } from './useLogoPicture';

interface AssetLogoProps {
  /** Of a market ("BTC", "xyz:TSLA") or a known coin; null for a token whose name anybody chose. */
  symbol: string | null;
  /** Gives such a token its letter. */
  name?: string;
  size?: number;
}

/** The round logo of a market or token: of several sources the first that has one. */
export function AssetLogo({ symbol, name = '', size = 26 }: AssetLogoProps) {
  if (symbol === null) return <PlainLetter symbol={name} size={size} />;
  // Another symbol starts anew: its row would show the picture of the last one under its name.
  return <Logo key={symbol} symbol={symbol} size={size} />;
}

interface LogoProps {
  symbol: string;
  size: number;
}

function Logo({ symbol, size }: LogoProps) {
  const coin = baseCoin(symbol);
  const isBuilderMarket = symbol.includes(':');
  const [isImageFailed, setIsImageFailed] = useState(false);
  /** Drawings that came whole and cannot be drawn. */
  const [badDrawings, setBadDrawings] = useState<readonly string[]>([]);
  const drawingOf = (state: AssetIconState) =>
    state.status === 'ready' && !badDrawings.includes(state.xml) ? state.xml : null;

  const picture = useLogoPicture(symbol);
  const hasPicture = picture !== null;
  const image = picture ?? cmcIconUrl(symbol);
  const listed = useAssetIconSvg(isBuilderMarket && !hasPicture ? coin : null);
  const isListedOver = listed.status !== 'loading' && drawingOf(listed) === null;
  const needsVenue = !hasPicture && isListedOver && (image === null || isImageFailed);
  const venue = useRemoteSvg(needsVenue ? hlIconUrl(symbol) : null);

  const drawing = drawingOf(listed) ?? drawingOf(venue);
  if (drawing !== null) {
    return (
      <LogoCircle size={size} label={`${symbol} logo`}>
        <SvgPicture
          xml={drawing}
          size={size}
          onFail={() => setBadDrawings((bad) => [...bad, drawing])}
        />
      </LogoCircle>
    );
  }
  if (picture === undefined || listed.status === 'loading' || venue.status === 'loading') {
    return (
      <LogoCircle size={size} label={`${symbol} logo`}>
        <LogoLetter symbol={symbol} size={size} />
      </LogoCircle>
    );
  }
  if (image !== null && !isImageFailed) {
    return (
      <LogoImage symbol={symbol} size={size} source={image} onFail={() => setIsImageFailed(true)} />
    );
  }
  const category = isBuilderMarket && !hasPicture ? hip3Category(coin) : null;
  if (category) return <CategoryBadge category={category} size={size} />;
  return <PlainLetter symbol={symbol} size={size} />;
}

const PlainLetter = ({ symbol, size }: LogoProps) => (
  <LogoCircle size={size} color={colors.bg.overlay}>
    <LogoLetter symbol={symbol} size={size} />
  </LogoCircle>
);
