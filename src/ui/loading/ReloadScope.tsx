import { createContext, useState, type ReactNode } from 'react';
import { createReloadRegistry, type ReloadRegistry } from './reloadRegistry';

export const ReloadScopeContext = createContext<ReloadRegistry | null>(null);

/** However many loads inside are stuck, one reload control shows, and a press retries them all. */
export function ReloadScope({ children }: { children?: ReactNode }) {
  // The same registry for life: another one would draw everything inside again.
  const [registry] = useState(createReloadRegistry);
  return <ReloadScopeContext value={registry}>{children}</ReloadScopeContext>;
}
