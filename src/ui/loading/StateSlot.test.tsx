import { StrictMode, type ReactNode } from 'react';
import { View } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { QText } from '../QText';
import { picture, stage, takePictures, until } from '../testStage';
import { markRoom } from '../textSize';
import { Dimmed } from './Dimmed';
import { FadeIn } from './FadeIn';
import { FigureSlot } from './FigureSlot';
import { LiveValue } from './LiveValue';
import { hasContent, type LoadPhase, type QueryRead } from './loadPhase';
import { ReloadScope } from './ReloadScope';
import { Skel } from './Skel';
import { StateLine } from './StateLine';
import { StateSlot } from './StateSlot';
import { useLoadPhase } from './useLoadPhase';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const PHASES: LoadPhase[] = ['quiet', 'placeholder', 'failed', 'empty', 'stale', 'ready'];
const reload = page.getByRole('button', { name: 'Tap to reload' });
const loading = page.getByRole('progressbar', { name: 'Loading' });
const nothing = () => {};

picture('every phase of a slot, a line and a figure', async () => {
  await stage(
    <View style={{ padding: 16, gap: 10 }}>
      {PHASES.map((phase) => (
        <View key={phase} style={{ gap: 4 }}>
          <QText size={11} color="#5E6673">
            {phase}
          </QText>
          <StateSlot
            phase={phase}
            minHeight={55}
            onRetry={nothing}
            empty={{
              icon: 'time-outline',
              line: 'No open orders',
              actionLabel: 'Trade',
              onAction: nothing,
            }}
          >
            <Skel.Row variant="market" />
          </StateSlot>
          <View style={{ flexDirection: 'row', justifyContent: 'space-between' }}>
            <StateLine phase={phase} onRetry={nothing}>
              <QText size={12}>Updated just now</QText>
            </StateLine>
            <FigureSlot phase={phase} size={17}>
              <QText size={17}>12,345.67</QText>
            </FigureSlot>
          </View>
        </View>
      ))}
    </View>,
  );
  await vi.advanceTimersByTimeAsync(200);
  await takePictures('load-phases');
});

/** A row of a screen: its load, and what the screen does with it. */
function Row({ name, read }: { name: string; read: QueryRead<string> }) {
  const load = useLoadPhase(read);
  return (
    <View testID={name} style={{ height: 60 }}>
      <StateSlot phase={load.phase} onRetry={load.retry} retrying={load.retrying}>
        <Skel.Text testID={`${name}-bar`} />
      </StateSlot>
      {hasContent(load.phase) && (
        <Dimmed on={load.phase === 'stale'} testID={`${name}-content`}>
          <FadeIn>
            <QText>{load.data}</QText>
          </FadeIn>
        </Dimmed>
      )}
    </View>
  );
}

const LOADING: QueryRead<string> = { isError: false, isFetching: true };
const DEAD: QueryRead<string> = { isError: true, isFetching: false, error: new Error('offline') };
const READY: QueryRead<string> = { isError: false, isFetching: false, data: '12,345.67' };

const screenOf = (...rows: ReactNode[]) => (
  <StrictMode>
    <ReloadScope>{rows}</ReloadScope>
  </StrictMode>
);

test('a fast answer shows no skeleton; a slow one does, and the text takes its place', async () => {
  const screen = await stage(screenOf(<Row key="a" name="a" read={LOADING} />));
  await vi.advanceTimersByTimeAsync(200);
  expect(loading.query()).toBeNull();
  await vi.advanceTimersByTimeAsync(100);
  await expect.element(loading).toBeInTheDocument();
  const bar = page.getByTestId('a-bar').element().getBoundingClientRect();

  await screen.rerender(screenOf(<Row key="a" name="a" read={READY} />));
  const text = page.getByText('12,345.67').element().getBoundingClientRect();
  const room = markRoom.paddingVertical;
  expect([text.top + room, text.height - 2 * room]).toEqual([bar.top, bar.height]);
  expect(loading.query()).toBeNull();
});

test('two dead loads show one control after 12 s, and one press retries both', async () => {
  // The frames stay real: twelve seconds of shimmer are more than a slow machine should draw.
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] });
  const refetch = vi.fn<(name: string) => Promise<never>>(() => Promise.reject(new Error('dead')));
  const dead = (name: string) => (
    <Row key={name} name={name} read={{ ...DEAD, refetch: () => refetch(name) }} />
  );
  await stage(screenOf(dead('a'), dead('b')));
  await vi.advanceTimersByTimeAsync(11_900);
  expect(reload.query()).toBeNull();
  await vi.advanceTimersByTimeAsync(200);
  await expect.element(reload).toBeInTheDocument();
  expect(reload.elements()).toHaveLength(1);
  expect(page.getByTestId('b').getByRole('progressbar').query()).not.toBeNull();

  refetch.mockClear();
  await userEvent.click(reload);
  expect(refetch.mock.calls.flat()).toEqual(['a', 'b']);
  await until(() => expect(reload.query()).toBeNull());
  await until(() => expect(reload.elements()).toHaveLength(1));
});

test('data stays, dimmed, when a later read fails', async () => {
  const screen = await stage(screenOf(<Row key="a" name="a" read={READY} />));
  const content = page.getByTestId('a-content');
  const opacity = () => Number(getComputedStyle(content.element()).opacity);
  expect(opacity()).toBe(1);
  await screen.rerender(screenOf(<Row key="a" name="a" read={{ ...DEAD, data: '12,345.67' }} />));
  await until(() => expect(opacity()).toBe(0.5));
  await expect.element(content).toHaveTextContent('12,345.67');
  expect(reload.query()).toBeNull();
});

test.each([
  [0, '0'],
  ['', '—'],
  [NaN, '—'],
])('a live value of %j reads %s', async (value, text) => {
  await stage(<LiveValue testID="value" value={value} live />);
  await expect.element(page.getByTestId('value')).toHaveTextContent(text);
});
