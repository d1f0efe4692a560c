/** Room that the active tab keeps to both ends of its strip. */
const TAB_SCROLL_MARGIN_PX = 32;

export interface TabStripView {
  /** Of the strip; 0 until it was laid out. */
  width: number;
  offset: number;
}

/** Where a strip must scroll to show its active tab; null to stay where it is. */
export function tabScrollTarget(
  strip: TabStripView,
  tab: { x: number; width: number } | undefined,
): number | null {
  if (strip.width === 0 || !tab) return null;
  const end = tab.x + tab.width + TAB_SCROLL_MARGIN_PX;
  if (end > strip.offset + strip.width) return end - strip.width;
  const start = tab.x - TAB_SCROLL_MARGIN_PX;
  return start < strip.offset ? Math.max(0, start) : null;
}
