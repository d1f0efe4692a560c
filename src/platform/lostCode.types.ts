/** Whether a failure of the drawing is that a part of the app's code could not be loaded. */
export type IsLostCode = (failure: unknown) => boolean;

/**
 * After such a failure the app starts anew at the address, as soon as that part is there. False: the
 * failure was another one.
 */
export type ReloadLostCode = (failure: unknown, address: string) => Promise<boolean>;
