/**
 * For when somebody has copied or shared the deposit address, and money will follow.
 * `askToNotifyAtFirstDeposit` has its place here, once the app can notify.
 */
export const noteAddressTaken = (): void => {};
