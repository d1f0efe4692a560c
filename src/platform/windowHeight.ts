import { useWindowDimensions } from 'react-native';
import type { UseWindowHeight } from './windowHeight.types';

export const useWindowHeight: UseWindowHeight = () => useWindowDimensions().height;
