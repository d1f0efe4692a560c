/** From the platform's secure source. Boot installs one where the engine has none. */
export function randomBytes(length: number): Uint8Array {
  return crypto.getRandomValues(new Uint8Array(length));
}
