import { AppState } from 'react-native';

/** Whether the app is in front. In a browser: whether its page is visible. */
export const appState = {
  isActive: (): boolean => AppState.currentState === 'active',
  subscribe(listener: (active: boolean) => void): () => void {
    const subscription = AppState.addEventListener('change', (state) =>
      listener(state === 'active'),
    );
    return () => subscription.remove();
  },
};
