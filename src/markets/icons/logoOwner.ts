/** The symbol of a market ("BTC", "xyz:TSLA") or of a known coin, or else a token. */
export type LogoOwner = string | UnknownToken;

/** Anybody may list one, under any name. */
export interface UnknownToken {
  name: string;
  /** Another token had the name before, or nobody can tell. */
  isNamesake: boolean;
}
