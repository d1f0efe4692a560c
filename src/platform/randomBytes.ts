/** From the platform's secure source. Boot installs one where the engine has none. */
export function randomBytes(length: number): Uint8Array {
  if (typeof globalThis.crypto?.getRandomValues !== 'function') {
    throw new Error('Secure RNG unavailable (crypto.getRandomValues)');
  }
  return crypto.getRandomValues(new Uint8Array(length));
}
