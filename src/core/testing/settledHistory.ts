import { afterEach } from 'vitest';

// A browser goes back in its own time. Had the next test begun by then, its router would take that
// for the user's wish, and leave the page that is tested.
const nextFrame = requestAnimationFrame.bind(window);
const go = history.go.bind(history);
let underWay = 0;
history.go = (steps) => {
  underWay++;
  go(steps);
};
addEventListener('popstate', () => (underWay = Math.max(0, underWay - 1)));

/** Where there is nothing to go back to, no event tells so. */
const MOST_FRAMES = 60;

afterEach(async () => {
  for (let frames = 0; underWay > 0 && frames < MOST_FRAMES; frames++) await new Promise(nextFrame);
  underWay = 0;
});
