import type { OnrampTransaction } from '@contract/login';

/** For the log, which is handed on: what an address signs with stays out of every text here. */

/** UTC, as "09:41:07.123". */
export const stamp = (now: number): string => new Date(now).toISOString().slice(11, 23);

/** An address without its fragment: host and path, and a line for each part of its query. */
export function describeUrl(url: string): { hostPath: string; query: string } {
  const [address = ''] = url.split('#', 1);
  const [hostPath, query] = cut(address, '?');
  const parts = query.split('&').filter(Boolean);
  return { hostPath, query: parts.map(describePart).join('\n') };
}

function describePart(part: string): string {
  const [key, value] = cut(part, '=');
  const isSecret = /signature/i.test(key);
  return `${key}=${isSecret ? `<redacted ${value.length} chars>` : decoded(value)}`;
}

/** In two at the first such sign. Without one there is no second half. */
function cut(text: string, sign: string): [string, string] {
  const at = text.indexOf(sign);
  return at < 0 ? [text, ''] : [text.slice(0, at), text.slice(at + 1)];
}

function decoded(value: string): string {
  try {
    return decodeURIComponent(value);
  } catch {
    return value;
  }
}

/** What a developer can learn from an error, whatever was thrown. */
export function describeError(thrown: unknown): string {
  if (typeof thrown !== 'object' || thrown === null) return String(thrown);
  const { name, code, status, error, message, response } = thrown as Record<string, unknown>;
  const { status: responseStatus, url } = (response ?? {}) as Record<string, unknown>;
  const parts = [
    typeof name === 'string' && `name=${name}`,
    typeof code === 'string' && `code=${code}`,
    typeof status === 'number' && `status=${status}`,
    typeof error === 'string' && `error=${error}`,
    typeof message === 'string' && `message=${message}`,
    typeof responseStatus === 'number' && `response.status=${responseStatus}`,
    typeof url === 'string' && `response.url=${describeUrl(url).hostPath}`,
  ].filter(Boolean);
  return parts.join(' | ') || asJson(thrown);
}

function asJson(value: object): string {
  try {
    return JSON.stringify(value);
  } catch {
    return String(value);
  }
}

/** By it the delivery can be looked up. */
export const cryptoTxIdOf = ({ cryptoTransactionId: id }: OnrampTransaction): string | undefined =>
  typeof id === 'string' && id !== '' ? id : undefined;
