/**
 * Where a text holds what was typed, without regard to capitals; null when it does not. The places
 * are those of the text itself: some letters, such as "İ", become longer as small ones.
 */
export function shownMatch(text: string, typed: string): { start: number; end: number } | null {
  const wanted = smallLetters(typed).join('');
  if (wanted === '') return null;
  const letters = smallLetters(text);
  /** For each unit of the small text, the letter that it comes from. */
  const origins = letters.flatMap((small, index) => Array.from(small.split(''), () => index));
  const found = letters.join('').indexOf(wanted);
  if (found < 0) return null;
  const shown = [...text];
  const placeOf = (letter: number) => shown.slice(0, letter).join('').length;
  return {
    start: placeOf(origins[found]!),
    end: placeOf(origins[found + wanted.length - 1]! + 1),
  };
}

const smallLetters = (text: string): string[] => [...text].map((letter) => letter.toLowerCase());
