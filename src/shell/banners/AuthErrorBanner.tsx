import type { ReactNode } from 'react';
import { useAuth } from '@/auth/authContext';
import { StatusStrip } from './StatusStrip';

/** Shows what the sign-in provider has to say, in its own words. */
export function AuthErrorBanner({ children }: { children: ReactNode }) {
  const { error } = useAuth();
  return <StatusStrip text={error}>{children}</StatusStrip>;
}
