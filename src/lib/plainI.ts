/**
 * A Turkish keyboard has an i with a dot and one without, also as capitals. Tickers and codes know
 * one only, and whoever looks for something types either.
 */
export const plainI = (text: string): string => text.replace(/[İı]/g, 'I');
