import type { MeasureEdges } from './measureEdges.types';

/** Not by `measure`: in a browser that leaves out what has been moved by a transform. */
export const measureEdges: MeasureEdges = (view, onMeasured) =>
  view?.measureInWindow((_x, top, _width, height) => onMeasured({ top, bottom: top + height }));
