import type { MeasureFocusedInput } from './focusedInput.types';

export const measureFocusedInput: MeasureFocusedInput = (onMeasured) => {
  const focused = document.activeElement;
  if (!focused?.matches('input, textarea')) return;
  const { top, bottom } = focused.getBoundingClientRect();
  onMeasured({ top, bottom, windowHeight: window.innerHeight });
};
