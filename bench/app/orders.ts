import { submitSignedOrder } from '@/execution/order/submitSignedOrder';
import { generateCloid } from '@/signing/actions/clientOrderId';
import { againstSignature } from './againstSignature';

export const orderAgainstSignature = (): Promise<number> =>
  againstSignature((session, road) =>
    submitSignedOrder(
      {
        symbol: 'COIN7',
        side: 'long',
        price: '100',
        size: '1',
        reduceOnly: false,
        tif: 'Gtc',
        clientOrderId: generateCloid(),
        collateral: '10.00',
        leverage: '10',
        reviewedEntryPrice: '100',
        quoteAgeMs: 0,
      },
      session,
      road,
    ),
  );
