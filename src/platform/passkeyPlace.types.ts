/** Whether passkeys can belong to the place that the app runs at. */
export type IsPasskeyPlace = () => boolean;
