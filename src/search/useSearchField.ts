import { useEffect, useState } from 'react';

/** Nobody reads the results of half a word. */
const TYPING_PAUSE_MS = 60;

/** The text of the field, and what is searched for once the typing pauses. */
export function useSearchField(asked: string) {
  const [text, setText] = useState(asked);
  const [searched, setSearched] = useState(asked);
  const [askedBefore, setAskedBefore] = useState(asked);
  if (asked !== askedBefore) {
    setAskedBefore(asked);
    if (asked !== '') setText(asked);
  }
  useEffect(() => {
    const timer = setTimeout(() => setSearched(text), TYPING_PAUSE_MS);
    return () => clearTimeout(timer);
  }, [text]);
  return { text, setText, query: searched.trim() };
}
