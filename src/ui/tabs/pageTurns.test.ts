import { expect, test, vi } from 'vitest';
import { createPageTurns } from './pageTurns';

function setUp(page = 1) {
  const scrollTo = vi.fn();
  const onTurn = vi.fn();
  const turns = createPageTurns({ page, scrollTo, onTurn });
  turns.resized(100);
  scrollTo.mockClear();
  return { turns, scrollTo, onTurn };
}

test('a tap passes the pages between without turning to them, and the next swipe counts', () => {
  const { turns, scrollTo, onTurn } = setUp();
  turns.show(4, true);
  expect(scrollTo).toHaveBeenCalledWith(400, true);
  [180, 290, 400].forEach(turns.scrolled);
  expect(onTurn).not.toHaveBeenCalled();
  turns.scrolled(340);
  expect(onTurn.mock.calls).toEqual([[3]]);
});

test('a page that is in view needs no scroll, and the next swipe counts', () => {
  const { turns, scrollTo, onTurn } = setUp();
  turns.show(1, true);
  turns.scrolled(180);
  expect(onTurn.mock.calls).toEqual([[2]]);
  turns.show(2, true); // the owner follows the swipe
  expect(scrollTo).not.toHaveBeenCalled();
});

test('a finger that holds up the way to a page decides where it ends', () => {
  const { turns, onTurn } = setUp();
  turns.show(4, true);
  turns.scrolled(220);
  turns.rested();
  expect(onTurn.mock.calls).toEqual([[2]]);
});

test('pages of another width keep the active one in view', () => {
  const { turns, scrollTo, onTurn } = setUp(3);
  turns.resized(200);
  expect(scrollTo).toHaveBeenCalledWith(600, false);
  turns.scrolled(600);
  expect(onTurn).not.toHaveBeenCalled();
});
