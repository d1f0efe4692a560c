import { useRouter, type Href } from 'expo-router';

/** Back, or to `otherwise` when a link or a reload opened the page and nothing lies behind it. */
export function useGoBack(otherwise: Href): () => void {
  const router = useRouter();
  return () => (router.canGoBack() ? router.back() : router.replace(otherwise));
}
