/** A slot lower than this puts its empty line and its reload control on one small line. */
export const SLOT_DENSE_BELOW = 128;
/** However high the slot, what it says stands near its top. */
export const SLOT_PANEL_MAX_H = 300;
