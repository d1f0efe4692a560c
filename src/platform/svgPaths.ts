const COMMAND = /[mzlhvcsqta]/iy;
const NUMBER = /[+-]?(?:\d+\.?\d*|\.\d+)(?:e[+-]?\d+)?/iy;
/** Of an arc. It may stand right before the next number. */
const FLAG = /[01]/y;
const SPACE = /\s*/y;
const GAP = /\s*,?\s*/y;

/** What follows each command, as often as it likes. */
const ARGUMENTS: Record<string, readonly RegExp[]> = {
  z: [],
  h: [NUMBER],
  v: [NUMBER],
  m: [NUMBER, NUMBER],
  l: [NUMBER, NUMBER],
  t: [NUMBER, NUMBER],
  s: [NUMBER, NUMBER, NUMBER, NUMBER],
  q: [NUMBER, NUMBER, NUMBER, NUMBER],
  c: [NUMBER, NUMBER, NUMBER, NUMBER, NUMBER, NUMBER],
  a: [NUMBER, NUMBER, NUMBER, FLAG, FLAG, NUMBER, NUMBER],
};

/** A browser draws a broken path up to its fault. On an Android phone it ends the app. */
export const hasWholePaths = (xml: string): boolean =>
  [...xml.matchAll(/\sd\s*=\s*(?:"([^"]*)"|'([^']*)')/g)].every(([, one, other]) =>
    isWholePath(one ?? other!),
  );

function isWholePath(path: string): boolean {
  let at = 0;
  const take = (what: RegExp): string | undefined => {
    what.lastIndex = at;
    const found = what.exec(path)?.[0];
    at += found?.length ?? 0;
    return found;
  };

  take(SPACE);
  for (let isFirst = true; at < path.length; isFirst = false) {
    const command = take(COMMAND)?.toLowerCase();
    if (!command || (isFirst && command !== 'm')) return false;
    take(SPACE);
    const shape = ARGUMENTS[command]!;
    if (shape.length === 0) continue;
    let count = 0;
    while (take(shape[count % shape.length]!)) {
      take(GAP);
      count += 1;
    }
    if (count === 0 || count % shape.length !== 0) return false;
  }
  return true;
}
