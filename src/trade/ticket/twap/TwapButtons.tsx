/*
 * Turns a tap on one of the two sides into a TWAP order for the host, with a review in between
 * unless the user has switched that off. A tap reads the market anew, builds the intent, and
 * either refuses with a text, hands the intent on at once, or holds it in state. What is held
 * feeds the confirm sheet, and confirming hands on exactly that intent, so later edits or price
 * moves do not alter what was reviewed.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard } from 'react-native';
import { SideBlocks } from '../boxes/SideBlocks';
import type { OrderSide } from '../intent';
import type { TicketSectionProps } from '../ticketSectionProps';
import { TwapConfirmSheet } from './TwapConfirmSheet';
import { loadTwapConfirmSkip } from './twapConfirmSkip';
import { twapAtTap, type TwapAtTap, type TwapReading } from './twapTicket';

interface TwapButtonsProps extends TicketSectionProps<'TWAP'>, Pick<TwapReading, 'sides'> {}

/**
 * All that the review shows and sends, frozen at the tap.
 */
interface HeldTwap extends TwapAtTap {
  side: OrderSide;
  lastPrice: number;
}

/** Both sides, and the review that comes before the order goes to the host. */
export function TwapButtons({
  ticket,
  market: { coinName: coin, szDecimals },
  marketNow,
  handOn,
  refuse,
  host,
  sides,
}: TwapButtonsProps) {
  const { t } = useTranslation('qel');
  const isReviewOff = useTwapConfirmSkip();
  const [held, setHeld] = useState<HeldTwap | null>(null);
  const { twapChecking = false } = host;

  function submit(side: OrderSide) {
    // Read at the tap and not taken from the drawn props, so size and price are those of this
    // moment.
    const market = marketNow();
    if (market.szDecimals === undefined) return refuse(t('orderForm.marketLoading'));
    let atTap: TwapAtTap;
    try {
      // Throws when no order can be built from the ticket; the message becomes the refusal that
      // the user reads.
      atTap = twapAtTap(ticket, market, host.symbol);
    } catch (error) {
      return refuse((error as Error).message);
    }
    if (isReviewOff) return handOn(side, atTap.intent);
    Keyboard.dismiss();
    setHeld({ ...atTap, side, lastPrice: market.lastPrice });
  }

  function confirm() {
    setHeld(null);
    // Clearing the state does not touch held in this closure, so the intent is still at hand here.
    if (held) handOn(held.side, held.intent);
  }

  // While the host is checking TWAPs both sides are blocked, whatever each side says for itself.
  const blocked = (side: OrderSide) => ({
    ...sides[side],
    isBlocked: sides[side].isBlocked || twapChecking,
  });
  return (
    <>
      <SideBlocks
        ticket={ticket}
        host={host}
        sides={{ long: blocked('long'), short: blocked('short') }}
        title={twapChecking ? t('twap.checkingShort') : undefined}
        onTap={submit}
      />
      <TwapConfirmSheet
        details={
          held && {
            side: held.side,
            coin,
            size: held.size,
            minutes: held.intent.twapMinutes,
            reduceOnly: held.intent.reduceOnly,
            lastPrice: held.lastPrice,
            szDecimals,
          }
        }
        onConfirm={confirm}
        onClose={() => setHeld(null)}
      />
    </>
  );
}

/** As it was when the ticket was first shown. */
function useTwapConfirmSkip(): boolean {
  // False until the stored choice is loaded, so an early tap gets the review.
  const [isSkipped, setIsSkipped] = useState(false);
  useEffect(() => {
    // Keeps a late answer from setting state after the buttons are gone.
    let isHere = true;
    void loadTwapConfirmSkip().then((skip) => isHere && setIsSkipped(skip));
    return () => {
      isHere = false;
    };
  }, []);
  return isSkipped;
}
