import { useState } from 'react';
import type { PickedText, PickedType } from '@/trade/ticket/orderFormProps';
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
  pickedType: PickedType | null;
}

/** What is put into the ticket from outside. The same price, tapped twice, reaches it twice. */
export function useTicketPicks(carry: TicketCarry | null = null) {
  const [picks, setPicks] = useState<Picks>({
    taken: 0,
    pickedPrice: null,
    pickedAmount: null,
    pickedType: null,
  });
  // In the same drawing as the market that it is for.
  const current = carry && carry.n !== picks.taken ? withCarry(picks, carry) : picks;
  if (current !== picks) setPicks(current);

  const { pickedPrice, pickedAmount, pickedType } = current;
  return {
    pickedPrice,
    pickedAmount,
    pickedType,
    pickType: useStableCallback((type: PickedType['type']) =>
      setPicks((now) => ({
        ...now,
        pickedType: { type, nonce: (now.pickedType?.nonce ?? 0) + 1 },
      })),
    ),
    pickPrice: useStableCallback((text: string) =>
      setPicks((now) => ({ ...now, pickedPrice: next(now.pickedPrice, text) })),
    ),
  };
}

const withCarry = (picks: Picks, carry: TicketCarry): Picks => ({
  ...picks,
  taken: carry.n,
  pickedPrice: carry.price === undefined ? picks.pickedPrice : next(picks.pickedPrice, carry.price),
  pickedAmount:
    carry.amount === undefined ? picks.pickedAmount : next(picks.pickedAmount, carry.amount),
});

const next = (last: PickedText | null, text: string): PickedText => ({
  text,
  nonce: (last?.nonce ?? 0) + 1,
});
