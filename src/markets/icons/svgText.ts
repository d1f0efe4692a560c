/** Of UTF-8, and of characters as well. */
export const MAX_SVG_BYTES = 256 * 1024;

type SvgProblem = 'size' | 'not-svg' | 'script' | 'javascript' | 'foreignObject';

/** What a drawing may not hold, in small letters. */
const FORBIDDEN: readonly [text: string, problem: SvgProblem][] = [
  ['<script', 'script'],
  ['javascript:', 'javascript'],
  ['<foreignobject', 'foreignObject'],
];

/** Whether a text from outside may be drawn. What may stand before its "<svg" must be gone. */
export function validateSvgBody(text: string): { ok: true } | { ok: false; reason: SvgProblem } {
  if (text.length > MAX_SVG_BYTES || utf8Length(text) > MAX_SVG_BYTES) {
    return { ok: false, reason: 'size' };
  }
  if (!/^\uFEFF?\s*(<\?xml[^>]*\?>\s*)?<svg[\s>/]/.test(text)) {
    return { ok: false, reason: 'not-svg' };
  }
  const lowerCase = text.toLowerCase();
  const found = FORBIDDEN.find(([forbidden]) => lowerCase.includes(forbidden));
  return found ? { ok: false, reason: found[1] } : { ok: true };
}

const LEADS = [
  /^\s+/,
  /^<\?xml[^>]*\?>/i,
  /^<!--[^]*?-->/,
  // The declaration of a document may hold definitions of its own in brackets.
  /^<!DOCTYPE(?:[^[>]|\[[^\]]*\])*>/i,
];

/** Takes away what drawing programs write before the drawing. */
export function stripSvgLead(text: string): string {
  let rest = text;
  let last;
  do {
    last = rest;
    for (const lead of LEADS) rest = rest.replace(lead, '');
  } while (rest !== last);
  return rest;
}

export const isSvgContentType = (value: string | null): boolean =>
  value?.split(';', 1)[0]!.trim().toLowerCase() === 'image/svg+xml';

export function utf8Length(text: string): number {
  let bytes = 0;
  for (const character of text) {
    const code = character.codePointAt(0)!;
    bytes += code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 4;
  }
  return bytes;
}
