/*
 * What the login client calls of its chain library: the bundler puts this file in the library's
 * place. The library is large, and nothing of it is wanted before somebody has signed in: it is
 * loaded with the first call.
 */

const library = () => require('viem') as typeof import('viem');
const utils = () => require('viem/utils') as typeof import('viem/utils');

export const createPublicClient = late(library, 'createPublicClient');
export const createWalletClient = late(library, 'createWalletClient');
export const formatEther = late(library, 'formatEther');
export const formatUnits = late(library, 'formatUnits');
export const getAddress = late(library, 'getAddress');
export const hashAuthorization = late(utils, 'hashAuthorization');
export const http = late(library, 'http');
export const isHex = late(library, 'isHex');
export const parseSignature = late(library, 'parseSignature');
export const toHex = late(library, 'toHex');
export const zeroAddress = '0x0000000000000000000000000000000000000000';

type Call = (...values: unknown[]) => unknown;

function late<Source, Name extends keyof Source>(load: () => Source, name: Name): Source[Name] {
  const call: Call = (...values) => (load()[name] as Call)(...values);
  return call as Source[Name];
}
