/** Whether the device reports that it has no network at all. False where it cannot tell; never fails. */
export type SaysOffline = () => Promise<boolean>;
