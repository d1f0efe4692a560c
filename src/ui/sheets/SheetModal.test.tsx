import { useState, type ReactNode } from 'react';
import { ScrollView, TextInput, View } from 'react-native';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { cdp, page, userEvent } from 'vitest/browser';
import { ask } from '@/platform/dialogs';
import { AccentButton } from '../controls/AccentButton';
import { QelSlider } from '../controls/QelSlider';
import { DialogHost } from '../notices/DialogHost';
import { useToast } from '../notices/toast';
import { QText } from '../QText';
import { SECOND_TAP_MS } from '../secondTap';
import { finger, reduceMotion, stage, takePictures, until } from '../testStage';
import { qel } from '../tokens';
import type { SheetModalProps } from './SheetModal';
import { SheetModal } from './SheetModal';
import { useSheetDrag } from './useSheetDrag';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const WINDOW = 844;
const HEIGHT = 400;
const REST = WINDOW - HEIGHT;

const content = page.getByTestId('content');
const top = () => content.element().getBoundingClientRect().top;
const isAt = (y: number) => until(() => expect(top()).toBeCloseTo(y, 0));

/** A sheet whose panel is 400 points high, and an owner that closes it when asked. */
async function openSheet(children?: ReactNode, sheet: Partial<SheetModalProps> = {}) {
  const seen = { asked: vi.fn(), closed: vi.fn(), set: (_: boolean) => {} };
  function Owner() {
    const [open, setOpen] = useState(false);
    seen.set = setOpen;
    const close = () => {
      seen.asked();
      setOpen(false);
    };
    return (
      <SheetModal open={open} onClose={close} onClosed={seen.closed} {...sheet}>
        <View testID="content" style={{ height: HEIGHT }}>
          {children}
        </View>
      </SheetModal>
    );
  }
  await stage(<Owner />);
  expect(content.query()).toBeNull();
  seen.set(true);
  await expect.element(content).toBeInTheDocument();
  await isAt(REST);
  await vi.advanceTimersByTimeAsync(SECOND_TAP_MS);
  return seen;
}

async function pull(from: number, by: number, ms: number) {
  await finger.down(200, from);
  for (let step = 1; step <= 4; step++) await finger.move(200, from + (by * step) / 4, ms / 4);
}

async function tap(x: number, y: number) {
  await finger.down(x, y);
  await finger.up();
}

const mouse = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', y: number) =>
  cdp().send('Input.dispatchMouseEvent', { type, x: 200, y, button: 'left', clickCount: 1 });

describe('a drag', () => {
  test.each([
    ['short and slow, springs back', 40, 1_000, false],
    ['a little too short', 111, 2_000, false],
    ['long enough', 113, 2_000, true],
    ['quick', 40, 20, true],
  ])('%s', async (_, by, ms, closes) => {
    const { asked, closed } = await openSheet();
    await pull(600, by, ms);
    await isAt(REST + by);
    await finger.up();
    if (closes) await until(() => expect(closed).toHaveBeenCalledTimes(1));
    else await isAt(REST);
    expect(asked).toHaveBeenCalledTimes(closes ? 1 : 0);
  });
});

test('the way out: beside it, Escape, and no drag where the sheet forbids it', async () => {
  const sheet = await openSheet(null, { dragToDismiss: false });
  await tap(9, 9);
  await until(() => expect(sheet.closed).toHaveBeenCalledTimes(1));
  expect(content.query()).toBeNull();

  sheet.set(true);
  await expect.element(content).toBeInTheDocument();
  await isAt(REST);
  await vi.advanceTimersByTimeAsync(SECOND_TAP_MS);
  await pull(460, 200, 100);
  expect(top()).toBeCloseTo(REST, 0);
  await finger.up();
  await userEvent.keyboard('{Escape}');
  await until(() => expect(sheet.closed).toHaveBeenCalledTimes(2));
});

test('the second of two quick taps neither closes it nor reaches the page beneath', async () => {
  const beneath = vi.fn();
  const Owner = () => {
    const [open, setOpen] = useState(false);
    const press = () => {
      beneath();
      setOpen(true);
    };
    return (
      <>
        <AccentButton title="Open" onPress={press} style={{ height: REST }} />
        <SheetModal open={open} onClose={() => setOpen(false)}>
          <View testID="content" style={{ height: HEIGHT }} />
        </SheetModal>
      </>
    );
  };
  await stage(<Owner />);
  await tap(200, 100);
  await expect.element(content).toBeInTheDocument();
  await tap(200, 100);
  await vi.advanceTimersByTimeAsync(SECOND_TAP_MS);
  await isAt(REST);
  await tap(200, 100);
  await tap(200, 100);
  await until(() => expect(content.query()).toBeNull());
  expect(beneath).toHaveBeenCalledOnce();
});

test('a second tap on an answer does not reach the sheet beneath', async () => {
  const buy = vi.fn();
  await stage(
    <>
      <SheetModal open onClose={vi.fn()}>
        <AccentButton title="Buy" onPress={buy} style={{ height: HEIGHT }} />
      </SheetModal>
      <DialogHost />
    </>,
  );
  const answer = ask({ title: 'Buy?', buttons: [{ key: 'no', label: 'No', kind: 'cancel' }] });
  const no = page.getByRole('button', { name: 'No' });
  await expect.element(no).toBeInTheDocument();
  await vi.advanceTimersByTimeAsync(SECOND_TAP_MS);
  await tap(20, REST + 20);
  expect(await answer).toBe('no');
  await expect.poll(() => no.query()).toBeNull();
  await tap(20, REST + 20);
  expect(buy).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(SECOND_TAP_MS);
  await tap(20, REST + 20);
  expect(buy).toHaveBeenCalledOnce();
});

test('opens once a question that stands there already has been answered', async () => {
  const Owner = ({ open }: { open: boolean }) => (
    <>
      <SheetModal open={open} onClose={vi.fn()}>
        <View testID="content" style={{ height: HEIGHT }} />
      </SheetModal>
      <DialogHost />
    </>
  );
  const screen = await stage(<Owner open={false} />);
  const answer = ask({ title: 'Stop lost', buttons: [{ key: 'ok', label: 'OK' }] });
  const ok = page.getByRole('button', { name: 'OK' });
  await expect.element(ok).toBeInTheDocument();
  await screen.rerender(<Owner open />);
  await vi.advanceTimersByTimeAsync(SECOND_TAP_MS);
  const { left, top: y, width, height } = ok.element().getBoundingClientRect();
  await tap(left + width / 2, y + height / 2);
  expect(await answer).toBe('ok');
  await isAt(REST);
});

test('with reduced motion, too, a second tap on what closes it does not reach the page', async () => {
  await reduceMotion(true);
  const buy = vi.fn();
  const Owner = () => {
    const [open, setOpen] = useState(true);
    return (
      <>
        <AccentButton title="Buy" onPress={buy} style={{ height: WINDOW }} />
        <SheetModal open={open} onClose={() => setOpen(false)}>
          <View testID="content" style={{ height: HEIGHT }} />
        </SheetModal>
      </>
    );
  };
  await stage(<Owner />);
  await isAt(REST);
  await vi.advanceTimersByTimeAsync(SECOND_TAP_MS);
  await tap(200, 100);
  await vi.advanceTimersByTimeAsync(100);
  expect(top()).toBeGreaterThanOrEqual(WINDOW);
  await tap(200, 100);
  await until(() => expect(content.query()).toBeNull());
  expect(buy).not.toHaveBeenCalled();
  await reduceMotion(false);
});

test('a sheet that must stay comes back after a long pull', async () => {
  const asked = vi.fn();
  const { closed } = await openSheet(null, { onClose: asked });
  await pull(600, 240, 200);
  await finger.up();
  await until(() => expect(asked).toHaveBeenCalledTimes(1));
  await isAt(REST);
  expect(closed).not.toHaveBeenCalled();
});

test('opened again while it closes, it stays', async () => {
  const sheet = await openSheet();
  sheet.set(false);
  await until(() => expect(top()).toBeGreaterThan(REST + 50));
  sheet.set(true);
  await isAt(REST);
  expect(sheet.closed).not.toHaveBeenCalled();
});

describe('what is inside', () => {
  let isListAtTop = true;
  function List() {
    const { setBodyAtTop } = useSheetDrag();
    const onScroll = (y: number) => {
      isListAtTop = y <= 0;
      setBodyAtTop(isListAtTop);
    };
    return (
      <ScrollView
        testID="list"
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => onScroll(nativeEvent.contentOffset.y)}
        style={{ marginTop: 60, height: 300 }}
      >
        <View style={{ height: 2_000 }} />
      </ScrollView>
    );
  }

  test('a scrolled list scrolls first, and one at its top lets the sheet go', async () => {
    const { closed } = await openSheet(<List />);
    const list = page.getByTestId('list').element();
    list.scrollTop = 500;
    await until(() => expect(isListAtTop).toBe(false));
    await pull(600, 200, 400);
    await until(() => expect(list.scrollTop).toBeLessThan(400));
    expect(top()).toBeCloseTo(REST, 0);
    await finger.up();

    list.scrollTop = 0;
    await until(() => expect(isListAtTop).toBe(true));
    await pull(600, 200, 400);
    await finger.up();
    await until(() => expect(closed).toHaveBeenCalledTimes(1));
  });

  test('a slider that is being dragged keeps its finger', async () => {
    const onChange = vi.fn();
    await openSheet(
      <View style={{ marginTop: 100 }}>
        <QelSlider value={50} onChange={onChange} />
      </View>,
    );
    const y = REST + 114;
    await finger.down(195, y);
    await finger.move(215, y);
    await finger.move(234, y + 200);
    await finger.move(234, y + 250);
    await until(() => expect(onChange).toHaveBeenLastCalledWith(60));
    expect(top()).toBeCloseTo(REST, 0);
    await finger.up();
  });

  test('a button takes a tap, but no drag that begins or ends on it', async () => {
    const onPress = vi.fn();
    await openSheet(<AccentButton title="Buy" onPress={onPress} style={{ marginTop: 100 }} />);
    await pull(REST + 120, 60, 1_000);
    await finger.up();
    await isAt(REST);
    expect(onPress).not.toHaveBeenCalled();
    await mouse('mousePressed', REST + 120);
    await mouse('mouseMoved', REST + 170);
    await mouse('mouseReleased', REST + 170);
    await isAt(REST);
    expect(onPress).not.toHaveBeenCalled();
    await tap(200, REST + 120);
    await until(() => expect(onPress).toHaveBeenCalledTimes(1));
  });

  test('is not drawn again while the sheet is dragged', async () => {
    let drawings = 0;
    function Content() {
      drawings++;
      return <QText>Content</QText>;
    }
    await openSheet(<Content />);
    const before = drawings;
    await pull(600, 100, 1_000);
    await isAt(REST + 100);
    await finger.up();
    await isAt(REST);
    expect(drawings).toBe(before);
  });
});

test('keeps the focus inside, begins before the title, and gives it back', async () => {
  const sheet = await openSheet(
    <>
      <QText>Title</QText>
      <AccentButton title="First" />
      <AccentButton title="Last" />
    </>,
  );
  const focused: (string | null)[] = [];
  const title = page.getByText('Title').element();
  const follows = document.activeElement!.compareDocumentPosition(title);
  expect(follows).toBe(Node.DOCUMENT_POSITION_FOLLOWING);
  for (let presses = 0; presses < 8; presses++) {
    focused.push(document.activeElement!.getAttribute('aria-label'));
    await userEvent.tab();
  }
  expect(focused.slice(0, 2)).toEqual([null, 'First']);
  expect(new Set(focused.filter(Boolean))).toEqual(new Set(['First', 'Last', 'Close']));
  sheet.set(false);
  await until(() => expect(sheet.closed).toHaveBeenCalled());
});

test('a toast stands above the sheet', async () => {
  await openSheet(<QText style={{ margin: 16 }}>What the toast stands on</QText>);
  const { show, hide } = useToast.getState();
  show('Alert created');
  await expect.element(page.getByText('Alert created')).toBeInTheDocument();
  const sheetsWindow = content.element().closest('[role=dialog]');
  expect(sheetsWindow).toContainElement(page.getByText('Alert created').element());
  await vi.advanceTimersByTimeAsync(200);
  await takePictures('sheet-with-toast');
  hide();
});

test('rises with the keyboard, which hides neither field nor button', async () => {
  const view = window.visualViewport!;
  const height = vi.spyOn(view, 'height', 'get');
  await openSheet(
    <View style={{ padding: 16, gap: 16 }}>
      <QText size={17} weight="semi">
        Limit price
      </QText>
      <TextInput aria-label="Price" style={{ height: 44, backgroundColor: qel.input }} />
      <AccentButton title="Confirm" />
    </View>,
    { avoidKeyboard: true },
  );
  height.mockReturnValue(WINDOW - 300);
  view.dispatchEvent(new Event('resize'));
  await isAt(REST - 300);
  const confirm = page.getByRole('button', { name: 'Confirm' }).element().getBoundingClientRect();
  expect(confirm.bottom).toBeLessThanOrEqual(WINDOW - 300);
  await takePictures('sheet-with-keyboard');

  await pull(REST - 290, 20, 1_000);
  await isAt(REST - 280);
  await finger.up();
  height.mockRestore();
  view.dispatchEvent(new Event('resize'));
  await isAt(REST);
});

test('too high for the room above a keyboard, it stops where its focused box is seen', async () => {
  const view = window.visualViewport!;
  const height = vi.spyOn(view, 'height', 'get');
  await openSheet(
    <>
      <TextInput aria-label="First" style={{ height: 40 }} />
      <View style={{ height: 220 }} />
      <TextInput aria-label="Last" style={{ height: 40 }} />
    </>,
    { avoidKeyboard: true },
  );
  height.mockReturnValue(WINDOW - 600);
  const box = (name: string) => page.getByRole('textbox', { name }).element();
  for (const name of ['First', 'Last']) {
    (box(name) as HTMLElement).focus({ preventScroll: true });
    await vi.advanceTimersByTimeAsync(0); // it is measured before the keyboard comes
    view.dispatchEvent(new Event('resize'));
    await until(() => {
      const { top: upper, bottom } = box(name).getBoundingClientRect();
      expect(upper).toBeGreaterThanOrEqual(0);
      expect(bottom).toBeLessThanOrEqual(WINDOW - 600 - 40);
    });
  }
  height.mockRestore();
  view.dispatchEvent(new Event('resize'));
});

test('with reduced motion it is simply there, or gone', async () => {
  await reduceMotion(true);
  const sheet = await openSheet();
  sheet.set(false);
  const tops = new Set<number>();
  await until(() => {
    if (content.query()) tops.add(Math.round(top()));
    expect(sheet.closed).toHaveBeenCalled();
  });
  expect([...tops].filter((y) => y !== REST && y !== WINDOW)).toEqual([]);
  await reduceMotion(false);
});
