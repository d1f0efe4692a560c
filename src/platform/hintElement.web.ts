import type { HintElement } from './hintElement.types';

/** The library drops the prop in a browser. */
export const hintElement: HintElement = (element, hint) => {
  if (!(element instanceof HTMLElement)) return;
  if (hint === undefined) element.removeAttribute('aria-description');
  else element.setAttribute('aria-description', hint);
};
