const CHARACTERS_AT_ONCE = 8192;

/** Text of UTF-8 bytes, by hand: the phone's engine has no `TextDecoder`. */
export function utf8Text(bytes: Uint8Array): string {
  for (let at = 0; at < bytes.length; at += 1) {
    if (bytes[at]! >= 0x80) return wideText(bytes);
  }
  return asciiText(bytes);
}

function asciiText(bytes: Uint8Array): string {
  let text = '';
  for (let at = 0; at < bytes.length; at += CHARACTERS_AT_ONCE) {
    const part = bytes.subarray(at, at + CHARACTERS_AT_ONCE);
    // Spreading would walk the bytes one by one, at ten times the cost.
    text += String.fromCharCode.apply(null, part as unknown as number[]);
  }
  return text;
}

function wideText(bytes: Uint8Array): string {
  let text = '';
  let at = 0;
  while (at < bytes.length) {
    const lead = bytes[at]!;
    at += 1;
    if (lead < 0x80) {
      text += String.fromCharCode(lead);
      continue;
    }
    const following = lead < 0xc0 ? 0 : lead < 0xe0 ? 1 : lead < 0xf0 ? 2 : 3;
    if (following === 0 || at + following > bytes.length) throw new Error('utf8: bad byte');
    let point = lead & (0x3f >> following);
    for (const end = at + following; at < end; at += 1) point = (point << 6) | (bytes[at]! & 0x3f);
    text += String.fromCodePoint(point);
  }
  return text;
}
