import { useCallback } from 'react';
import type { BboOption } from '@/i18n/keyFamilies';
import { useHeldStore } from '@/venue/screen/useHeldStore';
import type { OrderSide } from '../intent';
import type { OrderFormProps } from '../orderFormProps';

/** A price that grows too old is gone without any message that says so. */
const AGING_CHECK_MS = 1000;

/** What an option costs, on both sides; null for no option. */
export function useBboPrices(
  option: BboOption | null,
  { resolveBboPrice, subscribeBbo }: Pick<OrderFormProps, 'resolveBboPrice' | 'subscribeBbo'>,
) {
  const isOn = option !== null;
  const subscribe = useCallback(
    (onChange: () => void) => {
      if (!isOn) return () => {};
      const endBook = subscribeBbo?.(onChange);
      const aging = setInterval(onChange, AGING_CHECK_MS);
      return () => {
        endBook?.();
        clearInterval(aging);
      };
    },
    [isOn, subscribeBbo],
  );
  const priceOf = (side: OrderSide) => (option && resolveBboPrice?.(side, option)) ?? null;
  const scope = option ?? '';
  const long = useHeldStore(subscribe, () => priceOf('long'), { scope });
  const short = useHeldStore(subscribe, () => priceOf('short'), { scope });
  return {
    prices: isOn ? { long, short } : null,
    /** As they are at a tap. */
    peek: () => (isOn ? { long: priceOf('long'), short: priceOf('short') } : null),
  };
}
