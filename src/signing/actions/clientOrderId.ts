import { bytesToHex, type Hex } from '@/lib/hex';
import { randomBytes } from '@/platform/randomBytes';

/** The name that an order carries from before it is sent, so that the venue can be asked for it. */
export const generateCloid = (): Hex => bytesToHex(randomBytes(16));
