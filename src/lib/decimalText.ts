/** How many digits stand behind the point. */
export const decimalsOf = (text: string): number => text.split('.')[1]?.length ?? 0;

export const withoutTrailingZeros = (text: string): string =>
  text.includes('.') ? text.replace(/\.?0+$/, '') : text;
