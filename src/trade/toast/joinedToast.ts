/** By name of the tap (`sayAbout`), the newest last: what has come of it. */
export type ToldTaps = ReadonlyMap<string, string>;

/** More would fill a small screen. */
const MOST_TAPS = 4;

export function withTold(told: ToldTaps, about: string, text: string): ToldTaps {
  const others = [...told].filter(([tap]) => tap !== about);
  return new Map([...others, [about, text] as const].slice(-MOST_TAPS));
}

/** One toast for all of them. Those that ended alike share their sentence. */
export function joinedToast(told: ToldTaps): { title: string; message: string } {
  const tapsOf = new Map<string, string[]>();
  told.forEach((text, tap) => tapsOf.set(text, [...(tapsOf.get(text) ?? []), tap]));
  const [title = '', ...lines] = [...tapsOf].flatMap(([text, taps], place) => [
    (place > 0 ? '\n' : '') + taps.join('\n'),
    text,
  ]);
  return { title, message: lines.join('\n') };
}
