import { useAuth } from '@/auth/authContext';
import { StatusStrip } from './StatusStrip';

/** Shows what the sign-in provider has to say, in its own words. */
export function AuthErrorBanner() {
  const { error } = useAuth();
  return error ? <StatusStrip text={error} /> : null;
}
