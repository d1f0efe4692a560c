import { useState } from 'react';
import type { PickedText } from '@/trade/ticket/orderFormProps';
import { useStableCallback } from '@/ui/useStableCallback';

/** Price and amount that came with the market from another screen. */
export interface TicketCarry {
  n: number;
  price?: string;
  amount?: string;
}

interface Picks {
  /** The carry that was taken over last. */
  taken: number;
  pickedPrice: PickedText | null;
  pickedAmount: PickedText | null;
}

/** What is put into the ticket from outside. The same price, tapped twice, reaches it twice. */
export function useTicketPicks(carry: TicketCarry | null = null) {
  const [picks, setPicks] = useState<Picks>({ taken: 0, pickedPrice: null, pickedAmount: null });
  // In the same drawing as the market that it is for.
  const current = carry && carry.n !== picks.taken ? withCarry(picks, carry) : picks;
  if (current !== picks) setPicks(current);

  const { pickedPrice, pickedAmount } = current;
  return {
    pickedPrice,
    pickedAmount,
    pickPrice: useStableCallback((text: string) =>
      setPicks((now) => ({ ...now, pickedPrice: next(now.pickedPrice, text) })),
    ),
  };
}

const withCarry = (picks: Picks, carry: TicketCarry): Picks => ({
  taken: carry.n,
  pickedPrice: carry.price === undefined ? picks.pickedPrice : next(picks.pickedPrice, carry.price),
  pickedAmount:
    carry.amount === undefined ? picks.pickedAmount : next(picks.pickedAmount, carry.amount),
});

const next = (last: PickedText | null, text: string): PickedText => ({
  text,
  nonce: (last?.nonce ?? 0) + 1,
});
