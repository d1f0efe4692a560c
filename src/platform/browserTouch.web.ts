import type { HoldBrowserBack } from './browserTouch.types';

export const holdBrowserBack: HoldBrowserBack = (view, isDragged, scrolls) => {
  const element = view as unknown as HTMLElement;
  if (scrolls) element.style.touchAction = scrolls;
  let hasJustDragged = false;
  const keepFromScrolling = (event: TouchEvent) => {
    if (isDragged() && event.cancelable) event.preventDefault();
  };
  const rememberDrag = () => {
    hasJustDragged = isDragged();
  };
  // A mouse that lets go over the button where it began has clicked it, however far it went.
  const keepFromClicking = (event: MouseEvent) => {
    if (hasJustDragged) event.stopPropagation();
    hasJustDragged = false;
  };

  element.addEventListener('touchmove', keepFromScrolling, { passive: false });
  element.addEventListener('pointerup', rememberDrag, { capture: true });
  element.addEventListener('click', keepFromClicking, { capture: true });
  return () => {
    element.removeEventListener('touchmove', keepFromScrolling);
    element.removeEventListener('pointerup', rememberDrag, { capture: true });
    element.removeEventListener('click', keepFromClicking, { capture: true });
  };
};
