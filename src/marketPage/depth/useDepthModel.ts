import { useState } from 'react';
import { useHlDepthBook } from '@/venue/book/useHlDepthBook';
import { depthModel, type DepthModel } from './depthModel';

/** The market's depth, on scales that last from one book to the next; null while there is none. */
export function useDepthModel(symbol: string): DepthModel | null {
  const book = useHlDepthBook(symbol);
  const [drawn, setDrawn] = useState(() => ({ symbol, book, model: depthModel(book, null) }));
  if (drawn.book === book && drawn.symbol === symbol) return drawn.model;
  const model = depthModel(book, drawn.symbol === symbol ? drawn.model : null);
  setDrawn({ symbol, book, model });
  return model;
}
