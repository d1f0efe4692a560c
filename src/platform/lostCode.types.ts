/**
 * For a failure of the drawing: when a part of the app's code could not be loaded, the app starts
 * anew at the address, as soon as that part is there. False: the failure was another one.
 */
export type ReloadLostCode = (failure: unknown, address: string) => Promise<boolean>;
