/**
 * Sentences that one part of the app writes into an error and another recognises there. They
 * stand here once: whoever throws one imports it. `userMessage` knows them by their whole text.
 */
export const VENUE_TIMEOUT_SENTENCE =
  'The venue did not respond in time. The request may still have gone through — checking with the venue instead of retrying.';
export const ORDER_UNVERIFIED_SENTENCE =
  "The venue hasn't confirmed this order yet — it may have been submitted. Check Positions/Orders in a moment; nothing was retried blind.";
export const EARLIER_UNVERIFIED_SENTENCE =
  "The venue hasn't confirmed an earlier order yet — it may have been submitted, so this one was not sent.";
export const SESSION_CHANGED_SENTENCE =
  'The signed-in account changed while this request was being prepared — nothing was submitted. Please try again.';
export const WITHDRAW_UNCONFIRMED_SENTENCE =
  'The venue did not confirm this withdrawal in time. It may still have been accepted — nothing was re-signed. Use Check status (or come back) and the app will verify with the venue before anything new is sent.';
export const WITHDRAW_AMBIGUOUS_SENTENCE =
  "A transfer matching this one reached the venue, but Hyperliquid's records no longer show which request it was. Nothing new will be signed for this transfer; contact support with the amount and destination so it can be resolved from the venue's full record.";
export const WITHDRAW_UNVERIFIED_SENTENCE =
  "An unfinished withdrawal saved by an older app version is on this device, and its stored details can't be integrity-checked. Nothing new will be signed or sent. Contact support to resolve it.";
export const IN_SPOT_SENTENCE = 'Your USDC is in your Spot balance — move it to Perps from Assets.';

export const KNOWN_SENTENCES = {
  [VENUE_TIMEOUT_SENTENCE]: 'errors.venueTimeout',
  [ORDER_UNVERIFIED_SENTENCE]: 'errors.orderUnverified',
  [EARLIER_UNVERIFIED_SENTENCE]: 'errors.earlierUnverified',
  [SESSION_CHANGED_SENTENCE]: 'errors.sessionChanged',
  [WITHDRAW_UNCONFIRMED_SENTENCE]: 'errors.withdrawUnconfirmed',
  [WITHDRAW_AMBIGUOUS_SENTENCE]: 'errors.withdrawAmbiguous',
  [WITHDRAW_UNVERIFIED_SENTENCE]: 'errors.withdrawUnverified',
  [IN_SPOT_SENTENCE]: 'earn.externalSpotNote',
} as const;

/** `why` is for reports: the user reads the same as after a timeout. */
export function badResponseSentence(why: string): string {
  return `The venue returned an unreadable response (${why}). The request may still have gone through — checking with the venue instead of retrying.`;
}

export function isBadResponseSentence(text: string): boolean {
  return /^The venue returned an unreadable response \([^]*\)\. The request may still have gone through — checking with the venue instead of retrying\.$/.test(
    text,
  );
}

/** `what` is a phrase like "request" or "order or setting change for this market". */
export function surfaceBusySentence(what: string): string {
  return `Another ${what} is still being submitted — wait a moment and try again.`;
}

/** The `what` of a `surfaceBusySentence`, or null for any other text. */
export function parseSurfaceBusySentence(text: string): string | null {
  return (
    /^Another ([^]+) is still being submitted — wait a moment and try again\.$/.exec(text)?.[1] ??
    null
  );
}

/** `reason` is the venue's. */
export function stopsRefusedSentence(reason: string): string {
  return `TP/SL not placed: ${reason}`;
}

export function parseStopsRefusedSentence(text: string): string | null {
  return /^TP\/SL not placed: ([^]+)$/.exec(text)?.[1] ?? null;
}

/** Sizes as the venue writes them: "0.5" of "2". */
export interface PartialFill {
  filledSz: string;
  origSz: string;
}

export interface OrderReport {
  /** The venue's order status name. */
  status: string;
  partial: PartialFill | null;
}

/** How an order ended that was looked up instead of being sent again. */
export function orderReportSentence({ status, partial }: OrderReport): string {
  const filled = partial ? ` after ${partial.filledSz} of ${partial.origSz} filled` : '';
  return `The venue reports this order as ${status}${filled} — it was not resubmitted.`;
}

export function parseOrderReportSentence(text: string): OrderReport | null {
  const match =
    /^The venue reports this order as (\w+)(?: after ([\d.]+) of ([\d.]+) filled)? — it was not resubmitted\.$/.exec(
      text,
    );
  if (!match) return null;
  const [, status, filledSz, origSz] = match;
  return {
    status: status!,
    partial: filledSz && origSz ? { filledSz, origSz } : null,
  };
}
