import { Dimensions, TextInput } from 'react-native';
import type { MeasureFocusedInput } from './focusedInput.types';
import { measureEdges } from './measureEdges';

export const measureFocusedInput: MeasureFocusedInput = (onMeasured) => {
  // Null without a focus, whatever its type says.
  measureEdges(TextInput.State.currentlyFocusedInput(), (edges) =>
    onMeasured({ ...edges, windowHeight: Dimensions.get('window').height }),
  );
};
