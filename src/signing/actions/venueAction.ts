export type VenueValue =
  | string
  | number
  /** Always hashed as 64 bits wide; on the wire an ordinary number. */
  | bigint
  | boolean
  | null
  | readonly VenueValue[]
  | { readonly [key: string]: VenueValue };

/**
 * What the venue is asked to do. The order of its keys is part of the signature. A key without
 * a value has to be missing: an undefined one is dropped from the JSON, but not from the hash.
 */
export interface VenueAction {
  readonly type: string;
  readonly [key: string]: VenueValue;
}
