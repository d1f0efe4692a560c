/** What a builder's market follows, for those that have no logo of their own. */
const BASES = {
  metal: ['GOLD', 'SILVER', 'PLATINUM', 'PALLADIUM', 'COPPER', 'ALUMINIUM', 'URANIUM'],
  energy: ['CL', 'BRENTOIL', 'NATGAS', 'TTF'],
  agri: ['CORN', 'WHEAT'],
  fx: ['JPY', 'EUR', 'GBP', 'KRW', 'DXY'],
  index: ['SP500', 'XYZ100', 'NIFTY', 'JP225', 'KR200', 'IBOV', 'VIX', 'VOL', 'H100'],
};

export type Hip3Category = keyof typeof BASES;

const CATEGORIES: ReadonlyMap<string, Hip3Category> = new Map(
  Object.entries(BASES).flatMap(([category, bases]) =>
    bases.map((base) => [base, category as Hip3Category] as const),
  ),
);

export const hip3Category = (base: string): Hip3Category | null =>
  CATEGORIES.get(base.toUpperCase()) ?? null;
