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
import type { LogoOwner, UnknownToken } from './logoOwner';
import { useRemoteSvg } from './remoteSvg';
import { useAssetIconSvg } from './useAssetIconSvg';
import { useIsFreeName } from './useIsFreeName';
import { useLogoPicture } from './useLogoPicture';

interface AssetLogoProps {
  symbol: LogoOwner;
  size?: number;
}

/** The round logo of a market or token: of several sources the first that has one. */
export function AssetLogo({ symbol, size = 26 }: AssetLogoProps) {
  if (typeof symbol !== 'string') return <TokenLogo {...symbol} size={size} />;
  // Another symbol starts anew: its row would show the picture of the last one under its name.
  return <Logo key={symbol} symbol={symbol} size={size} />;
}

/** A token never wears the logo of something else that is called so. */
function TokenLogo({ name, isNamesake, size }: UnknownToken & { size: number }) {
  const isFree = useIsFreeName(name);
  const Shown = isFree && !isNamesake ? AssetLogo : PlainLetter;
  return <Shown symbol={name} size={size} />;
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
