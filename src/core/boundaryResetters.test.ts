import { expect, test } from 'vitest';
import { registerAuthBoundaryResetter, runAuthBoundaryResetters } from './boundaryResetters';

test('each resetter runs once, in the order of registration, whatever happens to the others', () => {
  const ran: string[] = [];
  const failing = () => {
    ran.push('failing');
    throw new Error('half cleared');
  };
  const last = () => void ran.push('last');
  for (const reset of [failing, last, failing]) registerAuthBoundaryResetter(reset);
  runAuthBoundaryResetters();
  expect(ran).toEqual(['failing', 'last']);
});
