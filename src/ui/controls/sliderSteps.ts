import type { AccessibilityActionEvent } from 'react-native';

/** What a screen reader's gesture or an arrow key means. */
const STEPS: Partial<Record<string, 1 | -1>> = {
  increment: 1,
  ArrowRight: 1,
  ArrowUp: 1,
  decrement: -1,
  ArrowLeft: -1,
  ArrowDown: -1,
};

/** The props by which a slider is moved without a finger. */
export function sliderSteps(onStep: (direction: 1 | -1) => void) {
  /** False for a key that is none of the slider's. */
  const step = (name: string) => {
    const direction = STEPS[name];
    if (direction !== undefined) onStep(direction);
    return direction !== undefined;
  };
  const keys = {
    onKeyDown: (event: { nativeEvent: { key: string }; preventDefault: () => void }) => {
      if (step(event.nativeEvent.key)) event.preventDefault();
    },
  };
  return {
    tabIndex: 0,
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) => {
      step(nativeEvent.actionName);
    },
    ...keys,
  } as const;
}
