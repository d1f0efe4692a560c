/** For whoever has the page read aloud, and for where its lines may end. */
export function namePageLanguage(code: string): void {
  document.documentElement.lang = code;
}
