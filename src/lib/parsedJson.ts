/** What a JSON text holds. Undefined without a text, and for one that cannot be read. */
export function parsedJson(text: string | null): unknown {
  try {
    return JSON.parse(text ?? '');
  } catch {
    return undefined;
  }
}
