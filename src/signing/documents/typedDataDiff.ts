import { isAddress } from '@/lib/hex';
import { isRecord } from '@/lib/record';

/**
 * Where an offered document differs from the expected one; empty when a wallet would sign the same
 * for both. So 42161 equals "42161" and an address equals itself in other letter case; the order
 * of keys is free, that of lists is not.
 */
export function diffTypedData(expected: unknown, offered: unknown, path = ''): string[] {
  const at = path || '<root>';
  if (Array.isArray(expected) || Array.isArray(offered)) {
    if (!Array.isArray(offered)) return [`${at}: expected an array, got ${typeof offered}`];
    if (!Array.isArray(expected)) return [`${at}: expected a value, got an array`];
    const common = expected.slice(0, offered.length);
    return [
      ...(expected.length === offered.length
        ? []
        : [`${at}: expected ${expected.length} entries, got ${offered.length}`]),
      ...common.flatMap((item, i) => diffTypedData(item, offered[i], `${path}[${i}]`)),
    ];
  }
  if (isRecord(expected) && isRecord(offered)) return diffRecords(expected, offered, path);

  const [wanted, got] = [canonicalize(expected), canonicalize(offered)].map((value) =>
    JSON.stringify(value),
  );
  if (isRecord(expected)) return [`${at}: expected an object, got ${got}`];
  if (isRecord(offered)) return [`${at}: expected ${wanted}, got an object`];
  return wanted === got ? [] : [`${at}: expected ${wanted}, got ${got}`];
}

function diffRecords(
  expected: Record<string, unknown>,
  offered: Record<string, unknown>,
  path: string,
): string[] {
  const inside = (key: string) => (path ? `${path}.${key}` : key);
  const missing = Object.keys(expected)
    .sort()
    .flatMap((key) =>
      Object.hasOwn(offered, key)
        ? diffTypedData(expected[key], offered[key], inside(key))
        : [`${inside(key)}: missing`],
    );
  const unexpected = Object.keys(offered)
    .filter((key) => !Object.hasOwn(expected, key))
    .map((key) => `${inside(key)}: unexpected field`);
  return [...missing, ...unexpected];
}

/** The form in which two documents are compared: every value a text, every record's keys sorted. */
export function canonicalize(value: unknown): unknown {
  if (typeof value === 'number') return Number.isFinite(value) ? String(value) : `<${value}>`;
  if (typeof value === 'bigint' || typeof value === 'boolean') return String(value);
  if (typeof value === 'string') return isAddress(value) ? value.toLowerCase() : value;
  if (Array.isArray(value)) return value.map(canonicalize);
  if (value === null) return '<null>';
  if (!isRecord(value)) return `<${typeof value}>`;
  const keys = Object.keys(value).sort();
  return Object.fromEntries(keys.map((key) => [key, canonicalize(value[key])]));
}
