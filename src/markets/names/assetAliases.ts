import { baseCoin } from '@/lib/baseCoin';
import { foldQuery } from './foldQuery';

const HYNIX = ['SK hynix', 'SK하이닉스', 'SK海力士', '海力士'];

/** What people call an asset, in the languages of the app, by its ticker. */
const ASSET_ALIASES: ReadonlyMap<string, readonly string[]> = new Map([
  ['AAPL', ['Apple', '苹果', '蘋果']],
  ['MSTR', ['Strategy', 'MicroStrategy', '微策略']],
  ['HIMS', ['Hims & Hers']],
  ['SMSN', ['Samsung Electronics', '삼성전자', '三星电子', '三星電子', '三星']],
  ['SKHX', HYNIX],
  ['SKHY', HYNIX],
  ['GOLD', ['Gold', '黄金', '黃金', '金', 'Vàng', 'Altın', 'Emas', 'Ouro']],
  [
    'SP500',
    [
      'S&P 500',
      '标普500',
      '標普500',
      '标普',
      '標普',
      'Chỉ số S&P',
      'S&P endeksi',
      'Indeks S&P',
      'Índice S&P',
    ],
  ],
  ['XYZ100', ['XYZ 100', 'xyz100']],
  [
    'JP225',
    [
      'Nikkei 225',
      '日経225',
      '日经225',
      '日經225',
      '日经',
      'Chỉ số Nhật',
      'Japonya endeksi',
      'Indeks Jepang',
      'Índice Japão',
    ],
  ],
  ['EUR', ['Euro', '欧元', '歐元', 'Đồng euro', 'Avro']],
  ['BTC', ['Bitcoin', '比特币', '比特幣', '大饼']],
]);

/** Whether one of the names of a market's asset holds what was typed, as `foldQuery` gives it. */
export const aliasMatches = (symbol: string, foldedQuery: string): boolean =>
  foldedQuery !== '' &&
  (ASSET_ALIASES.get(baseCoin(symbol)) ?? []).some((name) => foldQuery(name).includes(foldedQuery));
