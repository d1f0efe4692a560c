import type { ComponentType } from 'react';
import { OneTapSection } from './OneTapSection';
import type { TicketType } from './orderTypes';
import { ScaledSection } from './scaled/ScaledSection';
import type { TicketSectionProps } from './ticketSectionProps';
import { TwapSection } from './twap/TwapSection';

const SECTIONS: { [Type in TicketType]: ComponentType<TicketSectionProps<Type>> } = {
  Limit: OneTapSection,
  Market: OneTapSection,
  Conditional: OneTapSection,
  TWAP: TwapSection,
  Scaled: ScaledSection,
};

/** What an order type asks for, how it reads that, and what it hands to the host. */
export function TicketSection(props: TicketSectionProps) {
  // That a section and its ticket are of one type is beyond the compiler.
  const Section = SECTIONS[props.ticket.type] as ComponentType<TicketSectionProps>;
  return <Section {...props} />;
}
