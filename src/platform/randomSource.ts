import { getRandomValues } from 'expo-crypto';

/** The phone's engine has no random source of its own; libraries look for this one. */
export function installRandomSource(): void {
  const host = globalThis as { crypto?: Partial<Crypto> };
  const crypto = (host.crypto ??= {});
  crypto.getRandomValues ??= getRandomValues as Crypto['getRandomValues'];
}
