import { Redirect } from 'expo-router';

export default function DevOnrampProbeScreen() {
  return <Redirect href="/" />;
}
