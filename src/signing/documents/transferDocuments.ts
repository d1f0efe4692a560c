/*
 * Prepares the documents that move USDC between the user's accounts or out of them. Some functions
 * receive an offered document and hand it to guard beside one built from the caller's intent. The
 * others build the document themselves from a payout, so they have nothing to compare: they check
 * the payout's fields and brand the result. In both kinds a failed check throws before the
 * document is built.
 */
import { isAddress } from '@/lib/hex';
import { isPositiveInteger } from '@/lib/wholeNumber';
import { canonicalDecimal } from '../actions/venueNumber';
import {
  checkChain,
  checkNonce,
  fieldOf,
  isVenueUsdcToken,
  ownAddress,
  throwAnyMismatch,
} from './documentChecks';
import {
  BUILD_NETWORK,
  buildSendAssetTypedData,
  buildUsdClassTransferTypedData,
  buildUsdSendTypedData,
  buildWithdrawTypedData,
  UNIFIED_SEND_DEX,
  type PayoutMessage,
} from './typedDocuments';
import { brandTypedData, guard, TypedDataMismatchError } from './validatedTypedData';

export interface DexTransferIntent {
  walletAddress: string;
  /**
   * The builder dex in both directions; the direction decides whether it is the source or the
   * destination.
   */
  dex: string;
  direction: 'to_dex' | 'from_dex';
  amount: string;
  nonce: number;
}

/** Between the main perpetual account and a builder dex, always to the user's own wallet. */
export function validateSendAssetTypedData<Document extends object>(
  offered: Document,
  { walletAddress, dex, direction, amount, nonce }: DexTransferIntent,
  network = BUILD_NETWORK,
): Document {
  const flow = 'sendAsset';
  checkChain(flow, offered, network.signatureChainId);
  // The destination is the user's own wallet from the intent, so an offer that pays to another
  // address differs from the expected document.
  const destination = ownAddress(flow, 'walletAddress', walletAddress);
  const lane = dex.trim();
  // The expected document holds the short spelling, "1.5" for "1.50". Zero and unreadable text
  // become null, which is refused below.
  const sent = positiveDecimal(amount);
  const token = fieldOf(offered, 'message', 'token');
  // The direction is checked although its type allows just two values: the choices below would
  // take anything but 'to_dex' for 'from_dex'. The token is the one field taken over from the
  // document, hence the check of its form.
  throwAnyMismatch(flow, [
    !/^[^:/\s]+$/.test(lane) && `dex: ${JSON.stringify(dex)} is not a HIP-3 dex name`,
    direction !== 'to_dex' && direction !== 'from_dex' && `direction: ${JSON.stringify(direction)}`,
    sent === null && `amount: ${JSON.stringify(amount)} is not a positive decimal`,
    !isVenueUsdcToken(token) &&
      `message.token: ${JSON.stringify(token)} is not the venue USDC token`,
  ]);
  checkNonce(flow, nonce);
  // The amount cannot be null any more at this point, because that case has thrown above.
  const expected = buildSendAssetTypedData(
    {
      destination,
      sourceDex: direction === 'to_dex' ? '' : lane,
      destinationDex: direction === 'to_dex' ? lane : '',
      token: String(token),
      amount: sent!,
      nonce,
    },
    network,
  );
  return guard(flow, expected, offered);
}

/** Between the spot and the perpetual account. */
export function validateUsdClassTransferTypedData<Document extends object>(
  offered: Document,
  { amount, toPerp, nonce }: { amount: string; toPerp: boolean; nonce: number },
  network = BUILD_NETWORK,
): Document {
  const flow = 'usdClassTransfer';
  checkChain(flow, offered, network.signatureChainId);
  const moved = positiveDecimal(amount);
  if (moved === null) {
    throw new TypedDataMismatchError(flow, [
      `amount: ${JSON.stringify(amount)} is not a positive decimal`,
    ]);
  }
  // The type promises a boolean, but a direction that is missing at run time would otherwise be
  // written into the expected document.
  if (typeof toPerp !== 'boolean') {
    throw new TypedDataMismatchError(flow, [
      `toPerp: the app named no direction (${JSON.stringify(toPerp)})`,
    ]);
  }
  checkNonce(flow, nonce);
  const expected = buildUsdClassTransferTypedData({ amount: moved, toPerp, nonce }, network);
  return guard(flow, expected, offered);
}

/**
 * No document is offered for a payout, so there is no call to guard; the checked fields are the
 * whole basis of what gets branded.
 */
export function validatedWithdrawTypedData(payout: PayoutMessage, network = BUILD_NETWORK) {
  throwAnyMismatch('withdraw3', payoutMismatches(payout));
  return brandTypedData(buildWithdrawTypedData(payout, network));
}

/**
 * Shares its checks with the withdrawal above; the flow's name and the builder are what differ.
 */
export function validatedUsdSendTypedData(payout: PayoutMessage, network = BUILD_NETWORK) {
  throwAnyMismatch('usdSend', payoutMismatches(payout));
  return brandTypedData(buildUsdSendTypedData(payout, network));
}

/** A unified account keeps its money in one place, which the venue calls "spot". */
export function validatedUnifiedSendTypedData(
  { token, ...payout }: PayoutMessage & { token: string },
  network = BUILD_NETWORK,
) {
  throwAnyMismatch('sendAsset', [
    ...payoutMismatches(payout),
    !isVenueUsdcToken(token) && `token: ${JSON.stringify(token)} is not the venue USDC token`,
  ]);
  // The payout's time serves as the nonce, which is the field that this kind of document has
  // instead.
  const { destination, amount, time } = payout;
  return brandTypedData(
    buildSendAssetTypedData(
      {
        destination,
        sourceDex: UNIFIED_SEND_DEX,
        destinationDex: UNIFIED_SEND_DEX,
        token,
        amount,
        nonce: time,
      },
      network,
    ),
  );
}

/**
 * Returns the findings without throwing, so that a caller can add its own before all are reported.
 * For the amount, "10" and "0.000001" pass, while ".5", "1e3" and a seventh decimal do not.
 */
const payoutMismatches = ({ destination, amount, time }: PayoutMessage) => [
  !isAddress(destination) && `destination: ${JSON.stringify(destination)} is not an address`,
  !/^\d+(\.\d{1,6})?$/.test(amount) &&
    `amount: ${JSON.stringify(amount)} is not a plain ≤6dp decimal`,
  !isPositiveInteger(time) && 'time: not a positive integer',
];

/**
 * Every spelling of zero, such as "0.00", has become "0" by then, so one comparison is enough.
 * Negative or unreadable text is already null.
 */
function positiveDecimal(text: string): string | null {
  const amount = canonicalDecimal(text);
  return amount === '0' ? null : amount;
}
