/*
 * Checks the two decisions of a sheet drag at their limits: whether a move becomes a drag, and
 * whether a release dismisses the sheet. Each row states only what differs from a default input.
 */
import { expect, test } from 'vitest';
import { shouldClaimSheetDrag, shouldDismissSheet, type SheetDragInput } from './sheetDrag';

/**
 * The grab zone is 56 points high and excludes its lower edge: 456 - 400 = 56 is outside, 455
 * gives 55 and is inside, 399 gives -1 and lies above the panel.
 */
const belowTheGrabZone = { startPageY: 456, panelTopPageY: 400 };
const inTheGrabZone = { startPageY: 455, panelTopPageY: 400 };
const aboveThePanel = { startPageY: 399, panelTopPageY: 400 };

/**
 * Travel down must exceed 6 and also the sideways travel, so a tie of 7 and 7 is refused.
 */
const claims: [string, Partial<SheetDragInput>, boolean][] = [
  ['6 down', { dy: 6 }, false],
  ['7 down, 3 sideways', { dy: 7, dx: 3 }, true],
  ['7 down, 8 sideways', { dy: 7, dx: -8 }, false],
  ['7 down, 7 sideways', { dy: 7, dx: 7 }, false],
  ['upward', { dy: -30 }, false],
  ['a scrolled body', { dy: 7, bodyAtTop: false }, false],
  ['a scrolled body, from the grab zone', { dy: 7, bodyAtTop: false, ...inTheGrabZone }, true],
  ['a scrolled body, from above', { dy: 7, bodyAtTop: false, ...aboveThePanel }, false],
  ['a sheet that stays', { dy: 70, ...inTheGrabZone, dragEnabled: false }, false],
];

test.each(claims)('a move becomes a drag of the sheet: %s', (_, move, claimed) => {
  // `move` is spread last so that a row can override any default, the starting point included.
  const input = { ...belowTheGrabZone, dx: 0, dy: 0, bodyAtTop: true, dragEnabled: true, ...move };
  expect(shouldClaimSheetDrag(input)).toBe(claimed);
});

// On a panel of 400, 108 is 0.27 of the height and 112 exactly 0.28, which is enough.
test.each([
  ['short and quick', { dy: 10, vy: 1 }, true],
  ['slow, a little too short', { dy: 108, vy: 0.1 }, false],
  ['slow and long enough', { dy: 112, vy: 0.1 }, true],
  ['quick, but back above its place', { dy: 0, vy: 2 }, false],
  ['before the panel was measured', { dy: 112, vy: 0.1, sheetHeightPx: 0 }, false],
])('a release dismisses: %s', (_, release, dismissed) => {
  expect(shouldDismissSheet({ sheetHeightPx: 400, ...release })).toBe(dismissed);
});
