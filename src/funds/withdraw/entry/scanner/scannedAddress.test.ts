import { expect, test } from 'vitest';
import { readScannedCode } from './scannedAddress';

const FRIEND = '0x1f9840a85d5aF5bf1D1762F925BDADdC4201F984';
const TOKEN = '0x75faf114eafb1BDbe2F0316DF893fd58CE46AA4d';

test.each([
  [FRIEND, FRIEND],
  [` ${FRIEND.toLowerCase()}\n`, FRIEND.toLowerCase()],
  [`ethereum:${FRIEND}`, FRIEND],
  [`arbitrum:${FRIEND}`, FRIEND],
  [`ethereum:pay-${FRIEND}@421614?value=1e18`, FRIEND],
  [`ethereum:${TOKEN}@421614/transfer?uint256=5&address=${FRIEND}`, FRIEND],
])('%s leads to an address', (code, address) => {
  expect(readScannedCode(code)).toEqual({ address });
});

test.each([
  [`ethereum:${FRIEND}@1`, 'wrong_chain'],
  [`ethereum:${TOKEN}@421614/transfer?uint256=5`, 'missing_recipient'],
  [`ethereum:${TOKEN}/approve?address=${FRIEND}`, 'missing_recipient'],
  [FRIEND.replace('f98', 'F98'), 'bad_checksum'],
  ['vitalik.eth', 'ens_unsupported'],
  ['ethereum:vitalik.eth', 'ens_unsupported'],
  ['TJRabPrwbZy45sbavfcjinPJC18kjpRTv8', 'tron_address'],
  ['7xKXtg2CW87d97TXJSDpbD5jBkheTqA83TZRuJosgAsU', 'solana_address'],
  ['bitcoin:bc1qar0srrr7xfkvy5l643lydnw9re59gtzzwf5mdq?amount=1', 'unsupported_scheme'],
  [`https://example.org/address/${FRIEND}`, 'unrecognized'],
  [`${FRIEND}0`, 'unrecognized'],
  ['', 'unrecognized'],
])('%s is refused: %s', (code, refusal) => {
  expect(readScannedCode(code)).toEqual({ refusal });
});
