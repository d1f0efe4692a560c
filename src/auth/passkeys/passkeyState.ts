import type { Translate } from '@/i18n/keys';
import type { PasskeySurface } from '../identity/passkeySurface';

/** What stands beside "passkey": a dash while it is not known whether there is one. */
export function passkeyState(surface: PasskeySurface | null, t: Translate): string {
  if (surface?.hasPasskey == null) return '—';
  return t(surface.hasPasskey ? 'qel:passkey.stateAdded' : 'qel:passkey.stateNone');
}
