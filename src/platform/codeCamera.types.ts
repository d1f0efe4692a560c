import type { ComponentType } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface CodeCameraViewProps {
  /** Told the text of a QR code, many times a second for as long as it is seen. */
  onCode: (text: string) => void;
  /** The camera does not start: another app may hold it. */
  onFailure: () => void;
  style?: StyleProp<ViewStyle>;
}

export interface CodeCamera {
  /** Asks the user, unless they have answered before. */
  allow(): Promise<'granted' | 'denied' | 'unavailable'>;
  View: ComponentType<CodeCameraViewProps>;
}

/** Its code comes with the first scan. Rejects where it cannot be had. */
export type LoadCodeCamera = () => Promise<CodeCamera>;
