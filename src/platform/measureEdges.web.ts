import type { MeasureEdges } from './measureEdges.types';

/** Not by `measure`: in a browser that leaves out what has been moved by a transform. */
export const measureEdges: MeasureEdges = (view, onMeasured) =>
  view?.measureInWindow((left, top, width, height) =>
    onMeasured({ top, bottom: top + height, left, right: left + width }),
  );
