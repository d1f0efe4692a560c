import { useState } from 'react';
import { railLook, type RailLook } from './railView';
import type { DepositRail } from './useDepositRail';

/** What a page that shows the address makes of the rail. */
export function useRailLook({
  ready,
  railBody,
  readFailure,
}: Pick<DepositRail, 'ready' | 'railBody' | 'readFailure'>): RailLook {
  const [firstBody] = useState(railBody);
  const [hasAnswered, setHasAnswered] = useState(false);
  // Each answer is a record of its own, even one that says the same as the last.
  if (!hasAnswered && railBody && railBody !== firstBody) setHasAnswered(true);
  return railLook({
    ready,
    hasBody: railBody !== undefined,
    hasFailed: readFailure !== undefined,
    beganWithBody: firstBody !== undefined,
    hasAnswered,
  });
}
