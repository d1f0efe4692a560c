import { values } from './values';

const address = values.BUILDER_ADDRESS?.trim().toLowerCase();

/** The only builder that an executing mainnet build names in its orders; null when none is set. */
export const PINNED_BUILDER_ADDRESS = address && /^0x[0-9a-f]{40}$/.test(address) ? address : null;
