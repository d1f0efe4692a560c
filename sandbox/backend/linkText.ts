/** What a wallet signs to show that it belongs to the account. */
export function linkText(subject: string, nonce: string, chainId: number): string {
  return `Vorlo wallet link\nsubject: ${subject}\nnonce: ${nonce}\nchain: ${chainId}`;
}
