import { expect, test } from 'vitest';
import type { TpslBracket } from '@/positions/sheets/stops/stopPlan';
import { rearmChange, stopsAsked } from './stopsEntries';
import type { ManagedPosition } from './useManagedPosition';

const position = (row: object = {}) =>
  ({
    row: { id: 'a', symbol: 'BTC', ...row },
    figures: { side: 'long', size: 0.5, liquidation: 40_000, mark: 60_000 },
    szDecimals: 5,
  }) as ManagedPosition;

const armed = (oid: number, triggerPx: string) =>
  ({ oid, triggerPx, orderType: 'Stop Market', sz: '0' }) as TpslBracket['sl'];
const LOSS: TpslBracket = { blocked: false, sl: armed(7, '50000') };
const NONE: TpslBracket = { blocked: false };

const asked = (tp: string, sl: string, bracket = LOSS) =>
  stopsAsked({ tp, sl }, bracket, position(), 60_000);

test('only the stop that was changed goes', () => {
  expect(asked('70000', '50000')).toMatchObject({
    change: { removed: [], replaced: [], plans: [{ size: '0', legs: [{ tpsl: 'tp' }] }] },
  });
  expect(asked('', '51000')).toMatchObject({
    change: { replaced: [{ oid: 7 }], plans: [{ legs: [{ tpsl: 'sl', triggerPx: '51000' }] }] },
  });
  expect(asked('', '')).toMatchObject({ change: { removed: [{ oid: 7 }], plans: [] } });
  expect(asked('', '50000')).toBe('nothing');
});

test.each([
  ['one that cannot be read', asked('70000', '61k'), 'tpsl.invalidPrice'],
  ['one on the wrong side', asked('50000', '', NONE), 'tpsl.triggerShouldBeHigher'],
  ['none', asked('', '', NONE), 'manage.enterTpOrSl'],
  ['others at the venue', asked('70000', '', { blocked: true }), 'tpsl.unmanagedTriggers'],
])('%s holds all of it back', (_case, answer, problem) => {
  expect(answer).toEqual({ problem });
});

test('saved stops are armed as far as there are any', () => {
  expect(rearmChange(position())).toBeNull();
  expect(rearmChange(position({ previousTakeProfit: '74000' }))).toMatchObject({
    plans: [{ size: '0', legs: [{ tpsl: 'tp', triggerPx: '74000' }] }],
  });
});
