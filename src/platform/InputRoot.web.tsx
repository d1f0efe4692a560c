import type { ReactNode } from 'react';

/** A browser tells of both everywhere, so its first page does without two large libraries. */
export function InputRoot({ children }: { children: ReactNode }) {
  return children;
}
