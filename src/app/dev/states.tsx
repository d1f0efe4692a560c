import { Redirect } from 'expo-router';
import { pageOnRequest } from '@/shell/pageOnRequest';

export default pageOnRequest(
  async () => (await import('@/dev/states/StatesShowcase')).StatesShowcase,
  function DevStatesScreen() {
    return <Redirect href="/" />;
  },
);
