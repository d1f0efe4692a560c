/**
 * The chains that the login client knows by name, in place of its library's list of all: the
 * bundler puts this file there. The app's wallets never use them.
 */
export const tempo = chain(4217, 'Tempo Mainnet', 'https://rpc.tempo.xyz');
export const tempoModerato = chain(
  42431,
  'Tempo Testnet (Moderato)',
  'https://rpc.moderato.tempo.xyz',
);

function chain(id: number, name: string, url: string) {
  return {
    id,
    name,
    nativeCurrency: { name: 'USD', symbol: 'USD', decimals: 6 },
    rpcUrls: { default: { http: [url] } },
  };
}
