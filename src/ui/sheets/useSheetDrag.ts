import { createContext, useContext } from 'react';

export interface SheetDrag {
  /**
   * For a body that scrolls: on every scroll, whether it is at its top. A drag that starts on the
   * body closes the sheet only then.
   */
  setBodyAtTop: (isAtTop: boolean) => void;
  /** The panel keeps its place above a keyboard, so that its body needs room for one. */
  isFixed?: boolean;
}

/** Outside a sheet there is nobody to tell. */
export const SheetDragContext = createContext<SheetDrag>({ setBodyAtTop: () => {} });

export const useSheetDrag = (): SheetDrag => useContext(SheetDragContext);
