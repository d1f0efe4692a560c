import { requireOptionalNativeModule } from 'expo';

export interface LauncherSearchItem {
  id: string;
  title: string;
  description: string;
  keywords: string[];
  /** A link in the app's own scheme. */
  url: string;
}

interface LauncherSearchModule {
  index(items: LauncherSearchItem[]): Promise<void>;
  clear(): Promise<void>;
}

/** Absent in a browser, and in builds without it. */
const module = requireOptionalNativeModule<LauncherSearchModule>('VorloLauncherSearch');

export const isLauncherSearchAvailable = (): boolean => module !== null;

export async function indexLauncherSearch(items: LauncherSearchItem[]): Promise<void> {
  await module?.index(items);
}

export async function clearLauncherSearch(): Promise<void> {
  await module?.clear();
}
