import { createContext, useContext } from 'react';

export interface SheetScroll {
  /** A touch on the content pulls the panel only while the content is scrolled to its top. */
  setAtTop: (isAtTop: boolean) => void;
  /** The panel keeps its place above a keyboard. */
  tall: boolean;
}

/** Outside a `Sheet` there is nobody to tell. */
export const SheetScrollContext = createContext<SheetScroll>({ setAtTop: () => {}, tall: false });

export const useSheetScroll = (): SheetScroll => useContext(SheetScrollContext);
