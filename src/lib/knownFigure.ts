/** For figures that come as numbers or as texts. What is missing, blank or no number is not known. */
export function knownFigure(value: unknown): number | undefined {
  if (typeof value !== 'number' && (typeof value !== 'string' || value.trim() === '')) {
    return undefined;
  }
  const figure = Number(value);
  return Number.isFinite(figure) ? figure : undefined;
}
