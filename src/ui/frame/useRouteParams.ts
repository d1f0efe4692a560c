import { useLocalSearchParams } from 'expo-router';
import { routeText } from '@/lib/routeParam';

/** What the page's address says, by name. */
export function useRouteParams(): Partial<Record<string, string>> {
  const params = Object.entries(useLocalSearchParams());
  return Object.fromEntries(params.map(([name, param]) => [name, routeText(param)]));
}
