import { Redirect } from 'expo-router';

export default function DevStatesScreen() {
  return <Redirect href="/" />;
}
