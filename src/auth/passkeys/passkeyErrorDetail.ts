import { isRecord } from '@/lib/record';

const LONGEST = 120;

/** What stands behind a sentence that something failed: in brackets, or nothing. */
export function passkeyErrorDetail(error: unknown, longest = LONGEST): string {
  if (typeof error === 'string') return inBrackets(error.trim().slice(0, longest));
  if (!isRecord(error)) return '';
  const { name, code, message } = error;
  const head = [name, code].map(textOf).filter((text) => text && text !== 'Error');
  const detail = [head.join(' '), textOf(message)].filter(Boolean).join(': ');
  return inBrackets(detail.length > longest ? `${detail.slice(0, longest - 1)}…` : detail);
}

const inBrackets = (detail: string): string => detail && ` (${detail})`;

const textOf = (value: unknown): string =>
  typeof value === 'string' ? value.trim().replace(/\s+/g, ' ') : '';
