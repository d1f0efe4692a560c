import { lazy, Suspense, type ComponentType } from 'react';
import { SHOWS_OLDER } from '@/settings/olderScreens';
import { Blank } from '@/ui/loading/Blank';

/**
 * The component of a route whose page is in every build, but shown only in a sandbox that was asked
 * for it. Everywhere else the page's code is never loaded, and `Otherwise` stands in its place.
 */
export function pageOnRequest(
  load: () => Promise<ComponentType>,
  Otherwise: ComponentType = Blank,
): ComponentType {
  if (!SHOWS_OLDER) return Otherwise;
  const Page = lazy(async () => ({ default: await load() }));
  // The router takes no component made by `lazy`.
  return function PageOnRequest() {
    return (
      <Suspense fallback={<Blank />}>
        <Page />
      </Suspense>
    );
  };
}
