import { Redirect } from 'expo-router';

export default function PointsRoute() {
  return <Redirect href="/qelpoints" />;
}
