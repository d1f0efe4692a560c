/*
 * Prints a line per entry with its name, measurement and mark.
 */
import b from './sandboxVenue';
// `mark` is read only after `measure()` has returned.
for (const x of b) console.log(x.name, x.measure(), x.mark);
