import { isRecord } from '@/lib/record';
import type { QelKey, Translate } from './keys';
import {
  isBadResponseSentence,
  KNOWN_SENTENCES,
  parseOrderReportSentence,
  parseSurfaceBusySentence,
  type PartialFill,
} from './sentences';
import { i18n } from './translator';
import { UserError, type UserErrorCode } from './userError';
import { fixHint, isBuilderFeeRefusal, isDepositDemand, venueReasonKey } from './venueReasons';

/**
 * What the user reads when something failed: our own failures and the venue's in their
 * language, anything else as it was written, and `fallback` when nothing was.
 */
export function userMessage(
  error: unknown,
  translate: Translate,
  fallback = '',
  options: { venueReasons?: boolean } = {},
): string {
  if (error instanceof UserError) return userErrorMessage(error, translate);

  const text = errorText(error);
  if (!text) return fallback;
  if (isKnownSentence(text)) return translate(`qel:${KNOWN_SENTENCES[text]}`);
  if (isBadResponseSentence(text)) return translate('qel:errors.venueTimeout');
  const what = parseSurfaceBusySentence(text);
  if (what) return translate('qel:errors.surfaceBusy', { what });
  if (options.venueReasons === false) return text;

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

/** A text of the venue's in the user's language, or as it came when it is not a known reason. */
export function venueMessage(
  text: string,
  translate: Translate,
  options: { venueStatus?: string; withFix?: boolean } = {},
): string {
  if (isDepositDemand(text)) return translate('qel:terminal.depositFirst');
  if (isBuilderFeeRefusal(text)) return translate('qel:terminal.setupFailed');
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

function userErrorMessage({ code, message, params, tail }: UserError, translate: Translate) {
  const key = `qel:${userErrorKey(code)}`;
  const values = { ...params };
  if (typeof values.reason === 'string') {
    values.reason = venueMessage(values.reason, translate, { withFix: false });
  }
  // The key is known only now, so its values cannot be checked here.
  const lookUp = translate as (key: string, values: object) => string;
  const text = i18n.exists(key) ? lookUp(key, values) : message;
  return tail ? `${text} ${tail}` : text;
}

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
