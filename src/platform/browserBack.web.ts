import type { OnBrowserBack } from './browserBack.types';

export const onBrowserBack: OnBrowserBack = (handler) => {
  const tell = () => handler(location.pathname);
  window.addEventListener('popstate', tell);
  return () => window.removeEventListener('popstate', tell);
};
