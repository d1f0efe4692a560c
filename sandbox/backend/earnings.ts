import type { paths } from '@contract/backend';
import type { Calls } from '../server/calls';
import { isoOf } from './iso';

const DAY_MS = 86_400_000;

export function addEarnCalls(calls: Calls<paths>) {
  /** Whole days only: that of today is still growing. */
  calls.on('get', '/v1/me/earn/summary', null, (call) => {
    const today = Math.floor(call.now / DAY_MS) * DAY_MS;
    const { wallet } = call.user();
    const earned = wallet ? call.world.venue.interestByDay(wallet, call.now) : [];
    const past = earned.filter(({ day }) => day < today);
    const yesterday = past.find(({ day }) => day === today - DAY_MS);
    return {
      yesterday: { earnings: yesterday?.interest ?? '0' },
      history: past.map(({ day, interest }) => ({
        day: isoOf(day).slice(0, 'YYYY-MM-DD'.length),
        earnings: interest,
      })),
    };
  });
}
