import { DarkTheme } from 'expo-router/react-navigation';
import { qel } from '@/ui/tokens';

export const navigationTheme = {
  ...DarkTheme,
  colors: {
    ...DarkTheme.colors,
    primary: qel.accent,
    background: qel.bg,
    card: qel.bg,
    text: qel.text,
    border: qel.line,
  },
};
