import type { MeasureEdges } from './measureEdges.types';

/**
 * Not by `measureInWindow`: Android counts that from below its status bar, though the app's window
 * begins above it.
 */
export const measureEdges: MeasureEdges = (view, onMeasured) =>
  view?.measure((_x, _y, width, height, left, top) =>
    onMeasured({ top, bottom: top + height, left, right: left + width }),
  );
