import { Dimensions, TextInput } from 'react-native';
import type { MeasureFocusedInput } from './focusedInput.types';

export const measureFocusedInput: MeasureFocusedInput = (onMeasured) => {
  // Null without a focus, whatever its type says.
  TextInput.State.currentlyFocusedInput()?.measureInWindow((_x, top, _width, height) =>
    onMeasured({
      top,
      bottom: top + height,
      windowHeight: Dimensions.get('window').height,
    }),
  );
};
