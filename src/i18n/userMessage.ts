import { isRecord } from '@/lib/record';
import { ExecutionDeniedError } from '@/settings/posture';
import { en } from './en/tables';
import type { QelKey, Translate } from './keys';
import {
  isBadResponseSentence,
  KNOWN_SENTENCES,
  parseOrderReportSentence,
  parseStopsRefusedSentence,
  parseSurfaceBusySentence,
  type PartialFill,
} from './sentences';
import { i18n } from './translator';
import { marginMovedOf, UserError, type UserErrorCode } from './userError';
import {
  fixHint,
  isBuilderFeeRefusal,
  isDepositDemand,
  isKeyLimitRefusal,
  venueReasonKey,
} from './venueReasons';

interface MessageOptions {
  /** False: what the venue wrote is shown as it came. */
  venueReasons?: boolean;
}

/**
 * What the user reads when something failed: our own failures and the venue's in their
 * language, anything else as it was written, and `fallback` when nothing was. Then where money has
 * gone before it failed.
 */
export function userMessage(
  error: unknown,
  translate: Translate,
  fallback = '',
  options: MessageOptions = {},
): string {
  const text = failureText(error, translate, options) || fallback;
  const tail = error instanceof Error && 'tail' in error ? errorText(error.tail) : '';
  const told = tail ? `${text} ${knownText(tail, translate) ?? tail}` : text;
  const amount = marginMovedOf(error)?.toFixed(2);
  return amount === undefined
    ? told
    : `${told}\n${translate('qel:terminal.marginMovedNote', { amount })}`;
}

function failureText(error: unknown, translate: Translate, options: MessageOptions): string {
  if (error instanceof UserError) return userErrorMessage(error, translate);
  // Its own words name the setting that a build lacks: they are for whoever made the build.
  if (error instanceof ExecutionDeniedError) return translate('qel:errors.buildCannotTrade');

  const text = errorText(error);
  const known = knownText(text, translate);
  if (known !== null || options.venueReasons === false) return known ?? text;

  const { venueStatus, partial } = venueFields(error, text);
  if (!partial) return venueMessage(text, translate, { venueStatus });
  const sizes = { filled: partial.filledSz, size: partial.origSz };
  const reason = venueReasonKey(text, venueStatus);
  return reason
    ? translate('qel:errors.partlyFilledThenEnded', {
        ...sizes,
        reason: translate(`qel:trades.reasons.${reason}`),
      })
    : translate('qel:errors.partlyFilledRestUnfilled', sizes);
}

/** A sentence of our own in the user's language; null for any other text. */
function knownText(text: string, translate: Translate): string | null {
  if (isKnownSentence(text)) return translate(`qel:${KNOWN_SENTENCES[text]}`);
  if (isBadResponseSentence(text)) return translate('qel:errors.venueTimeout');
  const what = parseSurfaceBusySentence(text);
  if (what) return translate('qel:errors.surfaceBusy', { what });
  const refusal = parseStopsRefusedSentence(text);
  if (refusal) {
    const reason = venueMessage(refusal, translate, { withFix: false });
    return translate('qel:errors.stopsRefused', { reason });
  }
  const code = Object.entries(en.qel.errors).find(([, english]) => english === text)?.[0];
  return code ? lookUp(translate, `qel:errors.${code}`) : null;
}

/** A text of the venue's in the user's language, or as it came when it is not a known reason. */
export function venueMessage(
  text: string,
  translate: Translate,
  options: { venueStatus?: string; withFix?: boolean } = {},
): string {
  if (isDepositDemand(text)) return translate('qel:terminal.depositFirst');
  if (isKeyLimitRefusal(text)) return translate('qel:errors.tooManyKeys');
  if (isBuilderFeeRefusal(text)) return translate('qel:approval.feeNotApproved');
  const key = venueReasonKey(text, options.venueStatus);
  if (!key) return text;
  const reason = translate(`qel:trades.reasons.${key}`);
  const fix = options.withFix === false ? null : fixHint(key);
  return fix
    ? translate('qel:errors.reasonWithFix', { reason, fix: translate(`qel:errors.fix.${fix}`) })
    : reason;
}

export function userErrorKey(code: UserErrorCode): QelKey {
  return (code.includes('.') ? code : `errors.${code}`) as QelKey;
}

function userErrorMessage({ code, message, params }: UserError, translate: Translate): string {
  const key = `qel:${userErrorKey(code)}`;
  const values = { ...params };
  if (typeof values.reason === 'string') {
    values.reason = venueMessage(values.reason, translate, { withFix: false });
  }
  return i18n.exists(key) ? lookUp(translate, key, values) : message;
}

/** For a key that is known only now: its values cannot be checked. */
const lookUp = (translate: Translate, key: string, values: object = {}): string =>
  (translate as (key: string, values: object) => string)(key, values);

function errorText(error: unknown): string {
  const text = error instanceof Error ? error.message : error;
  return typeof text === 'string' ? text : '';
}

function isKnownSentence(text: string): text is keyof typeof KNOWN_SENTENCES {
  return Object.hasOwn(KNOWN_SENTENCES, text);
}

/** What a refused order carries beside its message; a looked-up one says it in the message. */
function venueFields(error: unknown, text: string) {
  const fields = (error instanceof Error ? error : {}) as Record<string, unknown>;
  const partial = fields.partial ?? parseOrderReportSentence(text)?.partial;
  return {
    venueStatus: typeof fields.venueStatus === 'string' ? fields.venueStatus : undefined,
    partial: isPartialFill(partial) ? partial : null,
  };
}

function isPartialFill(value: unknown): value is PartialFill {
  return isRecord(value) && typeof value.filledSz === 'string' && typeof value.origSz === 'string';
}
