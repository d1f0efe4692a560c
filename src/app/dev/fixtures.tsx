import { Redirect } from 'expo-router';

export default function DevFixturesScreen() {
  return <Redirect href="/" />;
}
