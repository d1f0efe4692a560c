/** Prices arrive several times a second: after so long nobody should count on their stream. */
const SILENT_MS = 3000;

/**
 * The price by which a position is closed at market. In a silence the market may have fallen past all
 * that the order would accept, and the venue would refuse it again and again: then the venue is asked.
 * @param told the last price that the stream has brought
 */
export const priceToClose = async (
  told: number,
  silentMs: number,
  readMark: () => Promise<number | null>,
): Promise<number> => (silentMs < SILENT_MS ? told : (await readMark()) || told);
