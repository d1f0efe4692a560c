import { Redirect } from 'expo-router';

export default function CopiesRoute() {
  return <Redirect href="/qhome" />;
}
