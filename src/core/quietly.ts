/** For what only watches, and must not break what it watches: a failure gives nothing. */
export function quietly<T>(watch: () => T): T | undefined {
  try {
    return watch();
  } catch {
    return undefined;
  }
}
