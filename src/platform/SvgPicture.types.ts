import type { ReactNode } from 'react';

export interface SvgPictureProps {
  /** A whole drawing, as text. */
  xml: string;
  size: number;
  /** It cannot be drawn. May be told more than once. */
  onFail: () => void;
}

/** A drawing from outside the app. Nothing in it is run. */
export type SvgPictureView = (props: SvgPictureProps) => ReactNode;
