/** What the control port can make come late, or not at all. */
export type VenueEffect = 'ledger' | 'spotBalance' | 'leverage';

/** How reads show an effect: late, never, or (ledger rows) without some fields. */
export interface EffectFault {
  delayMs?: number;
  drop?: boolean;
  omit?: string[];
}
