/** What features do on the way of an order. They lie above this folder, and are handed in at start. */
export interface ExecutionFeatures {
  /** Offers notifications to whoever has just placed their first order. */
  askToNotifyAfterFirstOrder(): void;
  /** Loads the withdrawal that an earlier run of the app left open. */
  hydratePendingWithdrawal(wallet: string): Promise<void>;
  /** Looks whether positions lack the stops that are noted on the device, and tells their user. */
  watchStopsLeftOpen(wallet: string): void;
}

let features: ExecutionFeatures = {
  askToNotifyAfterFirstOrder() {},
  async hydratePendingWithdrawal() {},
  watchStopsLeftOpen() {},
};

export const executionFeatures = (): ExecutionFeatures => features;

export function setExecutionFeatures(given: Partial<ExecutionFeatures>): void {
  features = { ...features, ...given };
}
