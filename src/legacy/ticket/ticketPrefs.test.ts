import { beforeEach, expect, test, vi } from 'vitest';
import { loadTicketPrefs, saveTicketPrefs } from './ticketPrefs';

const device = new Map<string, string>();
vi.mock('@/platform/keyValueStore', () => ({
  keyValueStore: {
    get: async (key: string) => device.get(key) ?? null,
    set: async (key: string, text: string) => void device.set(key, text),
  },
}));

beforeEach(() => device.clear());

test.each([
  ['nothing', null, { tpslOn: true }],
  ['a part', '{"tpR":3}', { tpslOn: true, tpR: 3 }],
  ['a choice', '{"tpslOn":false}', { tpslOn: false }],
  ['no JSON', '{"tpR":', { tpslOn: true }],
  ['something else', '"tpslOn"', { tpslOn: true }],
])('where the device holds %s, the rest is as at first', async (_case, text, prefs) => {
  if (text !== null) device.set('vorlo.ticket.prefs.a@example.org', text);
  expect(await loadTicketPrefs('a@example.org')).toEqual(prefs);
});

test('each user has their own', async () => {
  await saveTicketPrefs('', { tpslOn: false, lastSymbol: 'BTC' });
  expect(device.has('vorlo.ticket.prefs.anon')).toBe(true);
  expect(await loadTicketPrefs('')).toEqual({ tpslOn: false, lastSymbol: 'BTC' });
  expect(await loadTicketPrefs('a@example.org')).toEqual({ tpslOn: true });
});
