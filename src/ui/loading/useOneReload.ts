import { useContext, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { attempt } from '@/core/attempt';
import { useStableCallback } from '../useStableCallback';
import { ReloadScopeContext } from './ReloadScope';

export interface OneReloadState {
  /** This slot draws the reload control now. */
  show: boolean;
  reload: () => void;
}

const NEVER_CHANGES = () => () => {};

/**
 * Whether this load slot is the one of its screen or sheet that shows the reload control.
 * `hidden` keeps the control away while the slot's own retry runs, without giving up its place.
 */
export function useOneReload(
  stuck: boolean,
  reload: (() => void) | undefined,
  hidden = false,
): OneReloadState {
  const scope = useContext(ReloadScopeContext);
  const [id] = useState(() => scope?.nextId() ?? 0);
  const isStuck = stuck && reload !== undefined;
  const reloadOwn = useStableCallback(() => {
    if (reload) attempt(reload);
  });

  useLayoutEffect(() => {
    if (!scope || !isStuck) return;
    scope.set(id, reloadOwn);
    return () => scope.set(id, null);
  }, [scope, id, isStuck, reloadOwn]);

  const isWinner = useSyncExternalStore(
    scope?.subscribe ?? NEVER_CHANGES,
    () => !scope || scope.winner() === id,
  );
  return { show: isStuck && !hidden && isWinner, reload: scope?.reloadAll ?? reloadOwn };
}
