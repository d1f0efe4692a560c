import { keyValueStore } from '@/platform/keyValueStore';

/**
 * "paid": its user has not heard yet how it ended. A payment may come back days later, and the backend
 * names no purchase that is over. "told": they have.
 */
export type PurchaseMark = 'paid' | 'told';

const keysOf = (wallet: string): string => `vorlo.cardPurchase.v1.${wallet.toLowerCase()}.`;

/** By order id. A device that cannot be read knows of none. */
export async function readPurchaseMarks(wallet: string): Promise<Map<string, PurchaseMark>> {
  const marks = new Map<string, PurchaseMark>();
  try {
    const keys = (await keyValueStore.keys()).filter((key) => key.startsWith(keysOf(wallet)));
    for (const key of keys) {
      const mark = await keyValueStore.get(key);
      if (mark === 'paid' || mark === 'told') marks.set(key.slice(keysOf(wallet).length), mark);
    }
  } catch {
    // The purchase goes on, and its history tells of it.
  }
  return marks;
}

/** Null: there is nothing left to tell. Never fails. */
export async function markPurchase(
  wallet: string,
  orderId: string,
  mark: PurchaseMark | null,
): Promise<void> {
  const key = keysOf(wallet) + orderId;
  await (mark ? keyValueStore.set(key, mark) : keyValueStore.remove(key)).catch(() => {});
}
