import { Redirect } from 'expo-router';

export default function EarningsRoute() {
  return <Redirect href="/qhome" />;
}
