/*
 * What the login client imports of libraries that the app never has it use: the bundler puts this
 * file in their place. Here the client signs people in and signs what it is given. It sends no
 * transactions and no text messages.
 */

// Chains are only compared by their ids.
export const tempo = { id: 4217 };
export const tempoModerato = { id: 42431 };

/** Every wallet makes one, for the transactions that it may be asked to send. */
export const createPublicClient = () => ({});
export const http = () => ({});

export const createWalletClient = neverCalled;
export const formatEther = neverCalled;
export const formatUnits = neverCalled;
export const getAddress = neverCalled;
export const hashAuthorization = neverCalled;
export const isHex = neverCalled;
export const parseSignature = neverCalled;
export const toHex = neverCalled;
export const zeroAddress = '0x0000000000000000000000000000000000000000';

/** Asked for the list of countries while the client loads. */
export const getCountries = () => [];
export const AsYouType = neverCalled;
export const getCountryCallingCode = neverCalled;
export const getExampleNumber = neverCalled;
export const isPossiblePhoneNumber = neverCalled;
export const parsePhoneNumberFromString = neverCalled;
/** Examples of phone numbers. */
export default {};

/** The only code that the client looks for. */
export const PrivyErrorCode = { MISSING_OR_INVALID_TOKEN: 'missing_or_invalid_token' };

function neverCalled(): never {
  throw new Error('The login client asks for a library that this app leaves out.');
}
