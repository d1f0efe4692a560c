import { useState } from 'react';

/**
 * A choice that a link can make, at first and whenever it names another one; between two links it
 * is the user's.
 *
 * @param named undefined where the link names nothing that can be chosen
 */
export function useLinkedChoice<T>(named: T | undefined, otherwise: T) {
  const [state, setState] = useState({ named, choice: named ?? otherwise });
  const isNewLink = named !== state.named;
  const choice = isNewLink ? (named ?? state.choice) : state.choice;
  if (isNewLink) setState({ named, choice });
  return [choice, (chosen: T) => setState({ named, choice: chosen })] as const;
}
