import Ionicons from '@expo/vector-icons/Ionicons';
import { act, type ReactElement, type ReactNode } from 'react';
import { useWindowDimensions } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { test, vi } from 'vitest';
import { cdp, page, type Locator } from 'vitest/browser';
import { render } from 'vitest-browser-react';
import { startI18n } from '@/i18n/start';
import { fonts, qel } from './tokens';

const PHONES = [
  [390, 844],
  [360, 640],
] as const;

const NO_INSETS = { top: 0, right: 0, bottom: 0, left: 0 };

/** For component tests: draws an element as the app would, with its fonts, texts and frame. */
export async function stage(element: ReactElement) {
  void startI18n();
  await (fontsLoaded ??= loadFonts());
  Object.assign(document.body.style, { height: '100vh', overflow: 'hidden', background: qel.bg });
  const screen = await render(element, { wrapper: Frame });
  if (!vi.isFakeTimers()) await measured();
  return screen;
}

/** Views learn their size from an observer and a timer of their own, which run before these. */
const measured = () =>
  new Promise<void>((resolve) => {
    const observer = new ResizeObserver(() => {
      observer.disconnect();
      setTimeout(resolve);
    });
    observer.observe(document.body);
  });

const areWanted = !!import.meta.env.VITE_PICTURES;

/** For what is only there to be looked at: without pictures it would prove nothing. */
export const picture = test.runIf(areWanted);

/**
 * A picture to look at for each size of phone, in the ignored folder beside the test. Only where
 * somebody asks for them, with VITE_PICTURES=1: they take longer than the tests.
 */
export async function takePictures(name: string) {
  if (!areWanted) return;
  for (const [width, height] of PHONES) {
    await page.viewport(width, height);
    await page.screenshot({ path: `__screenshots__/${name}-${width}x${height}.png` });
  }
  await page.viewport(...PHONES[0]);
}

const realFrame = window.requestAnimationFrame.bind(window);
const realNow = performance.now.bind(performance);
/** Counted, as on a busy machine a frame may take a second. */
const MOST_FRAMES = 500;
/** Yet frames go on quickly while the same machine is slow to hand out a part of the app. */
const LEAST_MS = 20_000;

/** With faked timers: lets their time run, faster than the real one, until the check holds. */
export async function until(check: () => void) {
  const end = realNow() + LEAST_MS;
  for (let frames = 0; ; frames++) {
    try {
      return check();
    } catch (failure) {
      if (frames >= MOST_FRAMES && realNow() > end) throw failure;
    }
    await new Promise(realFrame);
    await vi.advanceTimersByTimeAsync(40);
  }
}

/** Reaches its control also while the page around it is still being laid out anew. */
export const press = (control: Locator) =>
  act(async () => (control.element() as HTMLElement).click());

/**
 * A real finger on the screen, as the browser's own gestures see it. Its events are `ms` apart by
 * their own time stamps, however slow the machine is.
 */
export const finger = {
  down(x: number, y: number) {
    fingerTime = startOfRun;
    return touch('touchStart', [{ x, y }]);
  },
  move: (x: number, y: number, ms = 16) => touch('touchMove', [{ x, y }], ms),
  up: () => touch('touchEnd', []),
};

/** By the browser's own clock: the system's may be set while it runs. */
const startOfRun = performance.timeOrigin + performance.now();
let fingerTime = 0;

function touch(
  type: 'touchStart' | 'touchMove' | 'touchEnd',
  touchPoints: { x: number; y: number }[],
  ms = 0,
) {
  fingerTime += ms;
  return cdp().send('Input.dispatchTouchEvent', {
    type,
    touchPoints,
    timestamp: fingerTime / 1000,
  });
}

/** The system's setting, as the browser reports it: with its next frame. */
export async function reduceMotion(isReduced: boolean) {
  await cdp().send('Emulation.setEmulatedMedia', {
    features: [{ name: 'prefers-reduced-motion', value: isReduced ? 'reduce' : 'no-preference' }],
  });
  await new Promise(realFrame);
}

function Frame({ children }: { children: ReactNode }) {
  const { height } = useWindowDimensions();
  return (
    <SafeAreaProvider
      initialMetrics={{ insets: NO_INSETS, frame: { x: 0, y: 0, width: 390, height: 844 } }}
    >
      <GestureHandlerRootView style={{ height }}>{children}</GestureHandlerRootView>
    </SafeAreaProvider>
  );
}

const packages = new URL('../../node_modules/@expo-google-fonts', import.meta.url).href;
const files: Record<string, string> = {
  [fonts.display.semibold]: 'space-grotesk/600SemiBold',
  [fonts.display.bold]: 'space-grotesk/700Bold',
  [fonts.body.regular]: 'inter/400Regular',
  [fonts.body.medium]: 'inter/500Medium',
  [fonts.body.semibold]: 'inter/600SemiBold',
  [fonts.mono.regular]: 'ibm-plex-mono/400Regular',
  [fonts.mono.semibold]: 'ibm-plex-mono/600SemiBold',
};

let fontsLoaded: Promise<void> | null = null;

async function loadFonts() {
  const sheet = document.createElement('style');
  sheet.textContent = Object.entries(files)
    .map(
      ([name, folder]) =>
        `@font-face { font-family: ${name}; src: url(${packages}/${folder}/${name}.ttf) }`,
    )
    .join('\n');
  document.head.append(sheet);
  await Promise.all([
    ...Object.keys(files).map((name) => document.fonts.load(`12px ${name}`)),
    // Icons that came while a test measures would push what stands beside them.
    Ionicons.loadFont().catch(() => document.fonts.load('12px ionicons')), // gives up after 12 s
  ]);
}
