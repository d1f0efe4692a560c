import { Redirect } from 'expo-router';
import { pageOnRequest } from '@/shell/pageOnRequest';

export default pageOnRequest(
  async () => (await import('@/dev/probe/OnrampProbeBody')).OnrampProbeBody,
  function DevOnrampProbeScreen() {
    return <Redirect href="/" />;
  },
);
