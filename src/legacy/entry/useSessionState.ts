import { useState } from 'react';
import { useAuth } from '@/auth/authContext';

/** State of a component that outlives sessions. With each of them it begins anew. */
export function useSessionState<State>(initial: State) {
  const { subject } = useAuth();
  const [owner, setOwner] = useState(subject);
  const [state, setState] = useState(initial);
  if (owner !== subject) {
    setOwner(subject);
    setState(() => initial);
  }
  return [state, setState] as const;
}
