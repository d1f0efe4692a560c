import type { Hex } from '@/lib/hex';
import type { VenueSignature } from './signature';

const ADDRESS: Hex = `0x${'a9e7'.repeat(10)}`;

/** Stands in where a build has no login service. Its signatures convince nobody. */
export class MockAgentWalletStore {
  private address: Hex | null = null;

  async getOrCreateAddress(): Promise<Hex> {
    return (this.address = ADDRESS);
  }

  async peekAddress(): Promise<Hex | null> {
    return this.address;
  }

  async hasKey(): Promise<boolean> {
    return this.address !== null;
  }

  signer() {
    return { signAction: async () => repeated('11', '22') };
  }

  async clear(): Promise<void> {
    this.address = null;
  }

  async clearSlot(): Promise<void> {
    this.address = null;
  }
}

/** Stands for the main wallet's signature in the same builds. */
export const mockMainWalletSignature = (): VenueSignature => repeated('33', '44');

const repeated = (r: string, s: string): VenueSignature => ({
  r: `0x${r.repeat(32)}`,
  s: `0x${s.repeat(32)}`,
  v: 27,
});
