/*
 * Lays out the TWAP part of the ticket: amount, running time, whatever the parent puts in between,
 * reduce-only and the two buttons. The ticket and the market are read once per drawing, and that
 * one reading supplies the slider position, the problems, the least amount and the state of both
 * sides, so the boxes and the buttons agree with each other. Edits go back through change and lead
 * to a new reading.
 */
import { useTranslation } from 'react-i18next';
import { AmountGroup } from '../amount/AmountGroup';
import { ReduceOnlyCheck } from '../boxes/ReduceOnlyCheck';
import type { TicketSectionProps } from '../ticketSectionProps';
import { TwapButtons } from './TwapButtons';
import { readTwapTicket, type TwapReading } from './twapTicket';
import { TwapTimeField } from './TwapTimeField';

/** For a large order that the venue places in slices. */
export function TwapSection(props: TicketSectionProps<'TWAP'>) {
  const { ticket, market, change, host, children } = props;
  const { coinName } = market;
  const reading = readTwapTicket(ticket, market);
  return (
    <>
      <AmountGroup
        amount={ticket.amount}
        pct={reading.pct}
        coinName={coinName}
        problem={reading.amountProblem}
        lack={useLeastText(reading.least, coinName)}
        note={reading.approx}
        change={change}
        onSliderDragging={host.onSliderDragging}
      />
      <TwapTimeField
        twapMinutes={ticket.twapMinutes}
        isTwapTimeCustom={ticket.isTwapTimeCustom}
        isOutOfBand={reading.isTimeOutOfBand}
        change={change}
      />
      {children}
      <ReduceOnlyCheck reduceOnly={ticket.reduceOnly} change={change} />
      {/* A confirmation that is open belongs to its market. */}
      <TwapButtons key={host.symbol} {...props} sides={reading.sides} />
    </>
  );
}

/**
 * Called as a hook in the middle of the props, so it has to run on every drawing; the early return
 * comes after its own hook for the same reason.
 */
function useLeastText(least: TwapReading['least'], coin: string): string | undefined {
  const { t } = useTranslation('qel');
  if (!least) return undefined;
  const { usdc: min, size } = least;
  // Without a size in coins the text names the minimum in USDC alone.
  return size === null
    ? t('orderForm.twapMinSizeNoPrice', { min })
    : t('orderForm.twapMinSize', { min, size, coin });
}
