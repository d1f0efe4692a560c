/*
 * Plays the backend's part with documents from the builders and holds them against an intent
 * through the validators. Faults come back from mismatchesOf as a list of texts, and an empty list
 * means that the document passed. Where a test keeps the accepted document, it also checks that
 * the very same object came out, since approval is tied to the object and not to its content. The
 * last two blocks cover the text handed to a wallet and the bare comparison of two values.
 */
import { hashTypedData } from 'viem';
import { describe, expect, test } from 'vitest';
import {
  validateApproveAgentTypedData,
  validateApproveBuilderFeeTypedData,
  validateUserSetAbstractionTypedData,
} from './approvalDocuments';
import { PERMIT_CHAIN, validatePermitTypedData } from './depositPermit';
import {
  validatedUnifiedSendTypedData,
  validatedUsdSendTypedData,
  validatedWithdrawTypedData,
  validateSendAssetTypedData,
  validateUsdClassTransferTypedData,
} from './transferDocuments';
import { diffTypedData } from './typedDataDiff';
import {
  buildApproveAgentTypedData,
  buildApproveBuilderFeeTypedData,
  buildPermitTypedData,
  buildSendAssetTypedData,
  buildUsdClassTransferTypedData,
  buildUserSetAbstractionTypedData,
  type PermitMessage,
  type SigningNetwork,
} from './typedDocuments';
import { isValidatedTypedData, typedDataText, TypedDataMismatchError } from './validatedTypedData';

const MAINNET: SigningNetwork = { hyperliquidChain: 'Mainnet', signatureChainId: 42161 };
const TESTNET: SigningNetwork = { hyperliquidChain: 'Testnet', signatureChainId: 421614 };
const ME = `0x${'ab'.repeat(20)}`;
const BUILDER = `0x${'cd'.repeat(20)}`;
const TOKEN = `USDC:0x${'0f'.repeat(16)}`;
const nonce = 1700000000000;

/** What arrives from the backend: equal content, but nothing shared with our own document. */
const received = <T>(document: T): T => JSON.parse(JSON.stringify(document)) as T;

/**
 * Only a TypedDataMismatchError counts as a verdict on the document. Other errors are thrown on,
 * so a crash inside a validator fails the test instead of passing for a found fault.
 */
function mismatchesOf(validate: () => unknown): readonly string[] {
  try {
    validate();
  } catch (error) {
    if (error instanceof TypedDataMismatchError) return error.mismatches;
    throw error;
  }
  return [];
}

describe('the approval of the trading key', () => {
  const own = buildApproveAgentTypedData({ agentAddress: ME, nonce }, MAINNET);
  const validate = (offered: object) =>
    validateApproveAgentTypedData(offered, { agentAddress: ME, nonce }, MAINNET);

  test('passes in whatever way the backend writes it', () => {
    const { domain, types, primaryType, message } = received(own);
    // The keys stand in another order, the address has upper-case digits and chainId is text, yet
    // it must pass, since none of this changes what is signed. The replace restores the small x
    // that toUpperCase turned into 0X.
    const offered = {
      message: { ...message, agentAddress: ME.toUpperCase().replace('0X', '0x') },
      primaryType,
      types,
      domain: { ...domain, chainId: '42161' },
    };
    expect(isValidatedTypedData(offered)).toBe(false);
    expect(validate(offered)).toBe(offered);
    expect(isValidatedTypedData(offered)).toBe(true);
    // Passing also freezes the document deeply, so it cannot change between the check and the
    // signature. Object.assign throws a TypeError on a frozen target.
    expect(() => Object.assign(offered.message, { nonce: 1 })).toThrow(TypeError);
    expect(isValidatedTypedData(received(offered))).toBe(false);
  });

  const changed = (message: object) => ({
    ...received(own),
    message: { ...own.message, ...message },
  });
  // Each row has one fault and a part of the text expected for it. A field called constructor must
  // be found although plain objects inherit that name, and the reversed types matter because the
  // hash depends on the order of the fields.
  test.each<[string, object, string]>([
    [
      'another agent',
      changed({ agentAddress: BUILDER }),
      `message.agentAddress: expected "${ME}", got "${BUILDER}"`,
    ],
    ['another name', changed({ agentName: 'x' }), '"x" is not one of vorlo, vorlo-2, vorlo-3'],
    ['one more field', changed({ constructor: 1 }), 'message.constructor: unexpected field'],
    ['another nonce', changed({ nonce: 5 }), `message.nonce: expected "${nonce}", got "5"`],
    [
      'another order of fields',
      {
        ...own,
        types: { ...own.types, [own.primaryType]: [...own.types[own.primaryType]!].reverse() },
      },
      'expected "hyperliquidChain", got "nonce"',
    ],
    ['no types', { ...own, types: undefined }, 'types: expected an object, got "<undefined>"'],
  ])('does not pass with %s', (_, offered, mismatch) => {
    expect(mismatchesOf(() => validate(offered)).join()).toContain(mismatch);
    expect(isValidatedTypedData(offered)).toBe(false);
  });

  test('of another network is told apart from every other fault', () => {
    // The agent differs as well, yet the list must hold the fault of the network alone.
    const offered = buildApproveAgentTypedData({ agentAddress: BUILDER, nonce }, TESTNET);
    expect(mismatchesOf(() => validate(offered))).toEqual([
      expect.stringContaining('Arbitrum Sepolia / testnet (421614) but this build signs only for'),
    ]);
  });

  // Here the document is good and the intent is at fault. An empty address or a nonce of 0 must be
  // refused, not taken as nothing to compare.
  test('needs an address and a nonce to compare with', () => {
    const against = (intent: { agentAddress: string; nonce: number }) =>
      mismatchesOf(() => validateApproveAgentTypedData(received(own), intent, MAINNET));
    expect(against({ agentAddress: '', nonce })[0]).toMatch(/^agentAddress: this app has no valid/);
    expect(against({ agentAddress: ME, nonce: 0 })[0]).toContain('nonce 0 is not a positive');
  });
});

describe('the approval of the builder fee', () => {
  // Joined to one string, so an empty result stands for a document that passed. The builder in the
  // document is fixed; the rows vary the pin it is held against.
  const validate = (maxFeeRate: string, expectedBuilder: string | null, pinRequired: boolean) =>
    mismatchesOf(() =>
      validateApproveBuilderFeeTypedData(
        buildApproveBuilderFeeTypedData({ maxFeeRate, builder: BUILDER, nonce }, MAINNET),
        { expectedBuilder, nonce },
        MAINNET,
        pinRequired,
      ),
    ).join();

  // The cap is inclusive: 0.06% is 6 bps and passes, 0.061% is 6.1 bps and does not. Without a pin
  // the builder is not compared, provided that none is required.
  test.each([
    ['0.06%', BUILDER, true, ''],
    ['0.05%', null, false, ''],
    ['0.061%', BUILDER, true, 'message.maxFeeRate: 0.061% exceeds the 0.06% (6 bps) cap'],
    ['0.05', BUILDER, true, 'message.maxFeeRate: "0.05" is not a positive percent string'],
    ['0%', BUILDER, true, 'message.maxFeeRate: "0%" is not a positive percent string'],
    ['0.05%', ME, true, `message.builder: expected "${ME}", got "${BUILDER}"`],
  ])('%s for the builder %s (pin required: %s)', (rate, pin, required, mismatch) => {
    expect(validate(rate, pin, required)).toBe(mismatch);
  });

  test('does not pass without a pin where one is required', () => {
    expect(validate('0.05%', null, true)).toContain('BUILDER_ADDRESS unset');
  });
});

describe('transfers', () => {
  // The intent says 7.50 and the documents say 7.5; amounts are compared by value, so the two
  // agree.
  const toDex = { walletAddress: ME, dex: 'abc', direction: 'to_dex' as const, amount: '7.50' };
  const prepared = (source: string, destination: string, token = TOKEN) =>
    buildSendAssetTypedData({
      destination: ME,
      sourceDex: source,
      destinationDex: destination,
      token,
      amount: '7.5',
      nonce,
    });

  // The direction decides which side the dex is on: to_dex expects abc as the destination,
  // from_dex as the source.
  test.each([
    ['there', prepared('', 'abc'), toDex, ''],
    ['and back', prepared('abc', ''), { ...toDex, direction: 'from_dex' as const }, ''],
    ['the wrong way', prepared('abc', ''), toDex, 'destinationDex: expected "abc", got ""'],
    ['of another token', prepared('', 'abc', 'HYPE:0x00'), toDex, 'is not the venue USDC token'],
    ['of nothing', prepared('', 'abc'), { ...toDex, amount: '0.0' }, 'is not a positive decimal'],
    ['to no dex', prepared('', 'a:b'), { ...toDex, dex: 'a:b' }, 'is not a HIP-3 dex name'],
  ])('between the main account and a dex: %s', (_, offered, intent, mismatch) => {
    const found = mismatchesOf(() => validateSendAssetTypedData(offered, { ...intent, nonce }));
    expect(found.join()).toContain(mismatch);
    // Every string contains the empty one, so the line above proves nothing for a passing row.
    // This one demands an empty list exactly when no mismatch is named.
    expect(found.length > 0).toBe(mismatch !== '');
  });

  test('between spot and perpetual account, and to the unified mode', () => {
    const transfer = buildUsdClassTransferTypedData({ amount: '7.5', toPerp: true, nonce });
    const intent = { amount: '007.50', toPerp: true, nonce };
    expect(
      mismatchesOf(() => validateUsdClassTransferTypedData(transfer, { ...intent, toPerp: false })),
    ).toEqual(['message.toPerp: expected "false", got "true"']);
    expect(validateUsdClassTransferTypedData(transfer, intent)).toBe(transfer);

    // The builder trims the address, so the blanks are gone before anything is compared, as the
    // text expected below shows.
    const unify = buildUserSetAbstractionTypedData({ user: ` ${ME} `, nonce });
    expect(
      mismatchesOf(() => validateUserSetAbstractionTypedData(unify, { user: BUILDER, nonce })),
    ).toEqual([`message.user: expected "${BUILDER}", got "${ME}"`]);
    expect(validateUserSetAbstractionTypedData(unify, { user: ME, nonce })).toBe(unify);
  });

  // Six decimal places pass and a seventh is a fault, as USDC has six. The last row breaks each
  // field once, with no address, an exponent in the amount and a fractional time, hence 3.
  test.each([
    [{ destination: ME, amount: '10', time: nonce }, 0],
    [{ destination: ME, amount: '1.123456', time: nonce }, 0],
    [{ destination: ME, amount: '1.1234567', time: nonce }, 1],
    [{ destination: 'me', amount: '1e3', time: 0.5 }, 3],
  ])('out of the account: %o has %i faults', (payout, faults) => {
    expect(mismatchesOf(() => validatedWithdrawTypedData(payout))).toHaveLength(faults);
    expect(mismatchesOf(() => validatedUsdSendTypedData(payout))).toHaveLength(faults);
    // toUpperCase changes the token's 0x and its digits too, which gives one fault on top of those
    // of the payout.
    expect(
      mismatchesOf(() => validatedUnifiedSendTypedData({ ...payout, token: TOKEN.toUpperCase() })),
    ).toHaveLength(faults + 1);
  });
});

describe('the permit of a deposit', () => {
  // In milliseconds and half a second past now, which is in seconds like the deadline.
  const nowMs = 1_700_000_000_500;
  const now = 1_700_000_000;
  const { chainId, usdc, bridge2 } = PERMIT_CHAIN.mainnet;
  const permit = (changes: Partial<PermitMessage>) =>
    buildPermitTypedData({
      chainId,
      usdc,
      name: 'USD Coin',
      version: '2',
      owner: ME,
      spender: bridge2,
      value: '5000000',
      nonce: '0',
      deadline: String(now + 86400),
      ...changes,
    });

  // Values are millionths: 4990000 is 4.99 USDC and falls under the minimum even though it matches
  // the amount asked for. Without an amount the value is not compared, but its form is still
  // checked. The deadline may be 86400 seconds after now, not 86401.
  test.each([
    [{}, 5, ''],
    [{}, undefined, ''],
    [{ value: '4990000' }, 4.99, 'message.value: 4990000 is below the 5 USDC bridge minimum'],
    [{ value: '9000000' }, 8, 'message.value: expected 8000000 (base units of 8 USDC)'],
    [{ value: '05000000' }, undefined, 'message.value: "05000000" is not a positive integer'],
    [{ deadline: String(now + 86401) }, 5, 'is more than 24h away'],
    [{ deadline: String(now) }, 5, 'is already in the past'],
    [{ name: 'Tether' }, 5, 'domain.name: "Tether" is not a USDC permit domain'],
  ])('%o for %s USDC', (message, amountUsd, mismatch) => {
    const found = mismatchesOf(() =>
      validatePermitTypedData(permit(message), { owner: ME, amountUsd, nowMs }, 'mainnet'),
    );
    expect(found).toEqual(mismatch ? [expect.stringContaining(mismatch)] : []);
  });

  test('lets nobody but the bridge take the money', () => {
    const offered = permit({ spender: BUILDER });
    expect(
      mismatchesOf(() => validatePermitTypedData(offered, { owner: ME, nowMs }, 'mainnet')),
    ).toEqual([`message.spender: expected "${bridge2}", got "${BUILDER}"`]);
  });
});

test('a wallet is handed the whole text of a validated document, and nothing else', () => {
  const document = validatedWithdrawTypedData(
    { destination: ME, amount: '10', time: nonce },
    MAINNET,
  );
  // A payout's own types leave out the domain's fields; typedDataText adds the four of them to the
  // text.
  expect(Object.keys(document.types)).toEqual(['HyperliquidTransaction:Withdraw']);
  const handed = JSON.parse(typedDataText(document));
  expect(handed.types.EIP712Domain).toHaveLength(4);
  // Another library derives the domain's fields itself.
  expect(hashTypedData(handed)).toBe(hashTypedData(document as never));
  expect(() => typedDataText(received(document))).toThrow('Refusing to sign: typed data was not');
});

// Each row has the expected value, the offered one and the mismatches with their paths. Leaves are
// compared as text, so 5 equals '5' and true equals 'true'. The order of keys does not count,
// while the length of an array does.
test.each([
  [{ a: [1, 2] }, { a: [1] }, ['a: expected 2 entries, got 1']],
  [{ a: [1] }, { a: 'x' }, ['a: expected an array, got string']],
  [{ a: 1 }, { a: [1] }, ['a: expected a value, got an array']],
  [{ a: 1 }, { a: { b: 1 } }, ['a: expected "1", got an object']],
  [{ a: { b: 1 } }, { a: null }, ['a: expected an object, got "<null>"']],
  [{ a: 1, b: 2 }, { b: NaN }, ['a: missing', 'b: expected "2", got "<NaN>"']],
  [1, 2, ['<root>: expected "1", got "2"']],
  [{ a: true, b: [{ c: 5 }] }, { b: [{ c: '5' }], a: 'true' }, []],
])('%o against %o', (expected, offered, mismatches) => {
  expect(diffTypedData(expected, offered)).toEqual(mismatches);
});
