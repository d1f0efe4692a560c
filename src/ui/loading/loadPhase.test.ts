import { expect, test } from 'vitest';
import { asRead, joinedPhase, type LoadPhase, type LooseSource } from './loadPhase';

const joined: [boolean, LoadPhase[], LoadPhase][] = [
  [true, ['ready', 'refreshing'], 'ready'],
  [true, ['ready', 'failed'], 'stale'],
  [false, ['failed', 'quiet', 'placeholder'], 'placeholder'],
  [false, ['failed', 'quiet'], 'quiet'],
  [false, ['ready', 'stale'], 'failed'],
  [false, ['ready', 'empty'], 'empty'],
];

test.each(joined)('with data: %s, the phases %o join to "%s"', (hasData, phases, phase) => {
  expect(joinedPhase(hasData, phases)).toBe(phase);
});

const sources: [string, LooseSource<number>, object][] = [
  ['its data', { data: 0, loading: true }, { data: 0, isFetching: true, isLoading: false }],
  ['held data', { data: 7, ready: false, loading: true }, { data: undefined, isLoading: true }],
  ['no error', { data: null, error: false }, { data: undefined, isError: false }],
  ['an error', { error: 'offline' }, { isError: true, error: 'offline' }],
];

test.each(sources)('a loose source reads as %s', (_, source, read) => {
  expect(asRead(source)).toMatchObject(read);
});
