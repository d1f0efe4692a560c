import { expect, test } from 'vitest';
import { parseBorrowLendReserves, parseBorrowLendUserState } from './balances/borrowLend';
import { parseExtraAgents, parseUserRole } from './identity';
import { parseUserFees } from './userFees';

const fees = {
  userCrossRate: '0.00045',
  userAddRate: '-0.00002',
  userSpotCrossRate: ' 0.0007 ',
  userSpotAddRate: '0.0004',
  activeReferralDiscount: '0.04',
};

test('fees are fractions; a maker may be paid', () => {
  expect(parseUserFees(fees)).toEqual({
    perp: { takerRate: 0.00045, makerRate: -0.00002 },
    spot: { takerRate: 0.0007, makerRate: 0.0004, referralDiscount: 0.04 },
    referralDiscount: 0.04,
  });
});

test('what is lent is known beside a token that cannot be read', () => {
  const usdc = { supply: { basis: '5', value: '6' }, borrow: { basis: '0', value: '0' } };
  const tokenToState = [
    [150, { supply: null }],
    [0, usdc],
  ];
  expect(parseBorrowLendUserState({ tokenToState, health: 'healthy' }).tokens).toMatchObject([
    { token: 0, supplyValue: 6 },
  ]);
});

const ADDRESS = `0x${'aB'.repeat(20)}`;

test('agents are named in lower case', () => {
  const agent = { address: ADDRESS, name: '', validUntil: 5 };
  expect(parseExtraAgents([agent])).toEqual([{ ...agent, address: ADDRESS.toLowerCase() }]);
});

test.each([
  ['userFees', () => parseUserFees({ ...fees, activeReferralDiscount: '1' })],
  ['userFees', () => parseUserFees({ ...fees, userCrossRate: 0.00045 })],
  ['userFees', () => parseUserFees({ ...fees, userSpotCrossRate: '-0.1' })],
  ['userRole', () => parseUserRole('user')],
  ['userRole', () => parseUserRole({ role: 'friend' })],
  ['extraAgents', () => parseExtraAgents([{ address: ADDRESS.slice(1), name: '', validUntil: 5 }])],
  ['allBorrowLendReserveStates', () => parseBorrowLendReserves([[0, { utilization: '0.5' }]])],
  ['borrowLendUserState', () => parseBorrowLendUserState({ tokenToState: [], health: '' })],
])('%s is void with a field that cannot be read (%#)', (what, parse) => {
  expect(parse).toThrow(`${what}: unrecognized answer`);
});
