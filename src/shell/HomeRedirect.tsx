import { useFocusEffect, useRouter } from 'expo-router';

/** Leads to the home tab: back to the tabs that are open, or to new ones where there are none. */
export function HomeRedirect() {
  const router = useRouter();
  useFocusEffect(() => router.dismissTo('/qhome'));
  return null;
}
