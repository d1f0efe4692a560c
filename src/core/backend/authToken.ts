/** The bearer token of whoever is signed in, or nothing. */
export type AuthToken = string | null | undefined;

export type AuthTokenProvider = () => AuthToken | Promise<AuthToken>;

let provider: AuthTokenProvider = () => undefined;

/**
 * Written by the mounted sign-in provider alone. A sign-out leaves it in place: it then
 * answers nothing.
 */
export function setAuthTokenProvider(next: AuthTokenProvider): void {
  provider = next;
}

export const getAuthToken: AuthTokenProvider = () => provider();
