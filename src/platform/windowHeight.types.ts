/** Of the whole window in points, also where a keyboard covers it. */
export type UseWindowHeight = () => number;
