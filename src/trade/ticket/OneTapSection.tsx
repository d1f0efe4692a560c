import { AmountGroup } from './amount/AmountGroup';
import { SideBlocks } from './boxes/SideBlocks';
import { TicketOptions } from './boxes/TicketOptions';
import { ConditionalBoxes } from './conditional/ConditionalBoxes';
import type { OneTapIntent, OrderSide } from './intent';
import { LimitPriceRow } from './price/LimitPriceRow';
import { readTicket } from './readTicket';
import { ticketIntent } from './ticketIntent';
import type { TicketSectionProps } from './ticketSectionProps';

/** For the types that become one order at once. */
export function OneTapSection({
  ticket,
  market,
  change,
  marketNow,
  handOn,
  host,
  children,
}: TicketSectionProps<OneTapIntent['type']>) {
  const { type } = ticket;
  const { pct, problems, slippage, sides } = readTicket(ticket, market);

  function submit(side: OrderSide) {
    const intent = ticketIntent(ticket, marketNow(), side);
    if (intent) handOn(side, intent);
  }

  return (
    <>
      {type === 'Conditional' && (
        <ConditionalBoxes
          stop={ticket.stop}
          exec={ticket.exec}
          condLimit={ticket.condLimit}
          szDecimals={host.szDecimals}
          problems={problems}
          change={change}
        />
      )}
      {type === 'Limit' && (
        <LimitPriceRow
          price={ticket.price}
          bboOn={ticket.bboOn}
          bboOption={ticket.bboOption}
          szDecimals={host.szDecimals}
          problem={problems.price}
          change={change}
        />
      )}
      <AmountGroup
        amount={ticket.amount}
        pct={pct}
        coinName={market.coinName}
        problem={problems.amount}
        change={change}
        onSliderDragging={host.onSliderDragging}
      />
      {children}
      <TicketOptions ticket={ticket} slippage={slippage} problems={problems} change={change} />
      <SideBlocks ticket={ticket} host={host} sides={sides} onTap={submit} />
    </>
  );
}
