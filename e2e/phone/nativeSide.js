/* global device */
/**
 * Stands in for the native side of an Android phone, in a context that knows the language, the device's
 * clock and nothing else. What the app asks of it is there and answers nothing, but for what a start
 * needs: the sizes of the screen, fonts, random numbers. Time passes when `phone.runNext` says so.
 */
const phone = {
  /** The link that the app is opened with. */
  link: null,
  language: 'en-US',
  /** Modules with a memory or a way to the outside, by name: whoever starts the phone brings them. */
  modules: {},
  /** What stands on the screen: nodes with their children. */
  screen: [],
  /** What the app has thrown, and the warnings and errors that it has logged. */
  errors: [],
  /** Answers on their way from outside: no time passes until they are here. */
  awaited: 0,
  /** What the launcher was given to list. */
  entries: null,
  open() {
    callable.AppRegistry().runApplication('main', { rootTag: 1, initialProps: {}, fabric: true });
  },
  /** Runs what is due next, unless it is later than that, and answers whether it did. */
  runNext(until) {
    const [next] = [...timers.values()].sort((a, b) => a.at - b.at || a.id - b.id);
    if (!next || next.at > until) return false;
    device.now = Math.max(device.now, next.at);
    if (next.every === null) timers.delete(next.id);
    else next.at = device.now + next.every;
    next.run();
    return true;
  },
  /** Tells a view what was done to it, and the app what happened to the phone. */
  touch: (node, event, details) => handleEvent(node.instance, event, details),
  tell: (event, details) => callable.RCTDeviceEventEmitter().emit(event, details),
};

// The clock
const startedAt = device.now;
const uptime = () => device.now - startedAt;
let lastTimer = 0;
const timers = new Map();
const startTimer = (run, every, ms, args) => {
  const id = ++lastTimer;
  timers.set(id, { id, at: device.now + Math.max(1, ms || 0), every, run: () => run(...args) });
  return id;
};
const stopTimer = (id) => void timers.delete(id);
Date.now = () => device.now;
const settled = Promise.resolve();

Object.assign(globalThis, {
  global: globalThis,
  Date: new Proxy(Date, {
    construct: (date, parts) => Reflect.construct(date, parts.length ? parts : [device.now]),
  }),
  window: globalThis,
  self: globalThis,
  setTimeout: (run, ms, ...args) => startTimer(run, null, ms, args),
  setInterval: (run, ms, ...args) => startTimer(run, Math.max(1, ms || 0), ms, args),
  setImmediate: (run, ...args) => startTimer(run, null, 0, args),
  requestAnimationFrame: (run) => startTimer(() => run(device.now), null, 16, []),
  requestIdleCallback: (run) =>
    startTimer(run, null, 1, [{ timeRemaining: () => 10, didTimeout: false }]),
  clearTimeout: stopTimer,
  clearInterval: stopTimer,
  clearImmediate: stopTimer,
  cancelAnimationFrame: stopTimer,
  cancelIdleCallback: stopTimer,
  queueMicrotask: (run) => void settled.then(run),
  nativePerformanceNow: uptime,
  nativeRuntimeScheduler: {
    unstable_ImmediatePriority: 1,
    unstable_UserBlockingPriority: 2,
    unstable_NormalPriority: 3,
    unstable_LowPriority: 4,
    unstable_IdlePriority: 5,
    unstable_now: () => device.now,
    unstable_shouldYield: () => false,
    unstable_requestPaint() {},
    unstable_getCurrentPriorityLevel: () => 3,
    unstable_scheduleCallback(_, run) {
      const task = { run };
      const work = () => {
        const next = task.run?.(false);
        task.run = typeof next === 'function' ? next : null;
        if (task.run) startTimer(work, null, 0, []);
      };
      startTimer(work, null, 0, []);
      return task;
    },
    unstable_cancelCallback(task) {
      task.run = null;
    },
  },
});

/** The same numbers in every run, and others after a restart. */
function fillRandom(bytes) {
  for (const at of bytes.keys()) {
    seed = (seed * 48271) % PRIME;
    bytes[at] = seed >> 8;
  }
  return bytes;
}
const PRIME = 2 ** 31 - 1;
let seed = device.now % PRIME;

// The modules
const SCREEN = { width: 1080, height: 2340, scale: 2.75, fontScale: 1, densityDpi: 440 };
const INSETS = {
  insets: { top: 24, left: 0, right: 0, bottom: 24 },
  frame: { x: 0, y: 0, width: 392, height: 850 },
};
const BOX = { x: 0, y: 0, width: 392, height: 40 };
const WARNING = 2;
const CONSTANTS = {
  PlatformConstants: {
    isTesting: false,
    reactNativeVersion: { major: 0, minor: 85, patch: 3, prerelease: null },
    Version: 35,
    Release: '15',
    uiMode: 'normal',
  },
  DeviceInfo: { Dimensions: { windowPhysicalPixels: SCREEN, screenPhysicalPixels: SCREEN } },
  SourceCode: { scriptURL: 'file:///data/index.android.bundle' },
  StatusBarManager: { HEIGHT: 24 },
  AppState: { initialAppState: 'active' },
  I18nManager: { isRTL: false, doLeftAndRightSwapInRTL: true },
  RNCSafeAreaContext: { initialWindowMetrics: INSETS },
  BlobModule: { BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'app' },
};
const LOCALE = {
  get languageTag() {
    return phone.language;
  },
  languageCode: 'en',
  regionCode: 'US',
  decimalSeparator: '.',
  digitGroupingSeparator: ',',
  textDirection: 'ltr',
};
const KNOWN = {
  AppState: { getCurrentAppState: (answer) => answer({ app_state: 'active' }) },
  Appearance: { getColorScheme: () => 'dark' },
  ExceptionsManager: { reportException: ({ message }) => phone.errors.push(message) },
  ExpoApplication: { applicationId: 'app.vorlo', nativeApplicationVersion: '0.1.0' },
  ExpoCrypto: {
    getRandomValues: fillRandom,
    getRandomBytes: (length) => fillRandom(new Uint8Array(length)),
    randomUUID: () => '00000000-0000-4000-8000-000000000000',
  },
  ExpoFontLoader: { getLoadedFonts: () => FONTS },
  ExpoLinking: { getLinkingURL: () => phone.link },
  ExpoLocalization: {
    getLocales: () => [LOCALE],
    getCalendars: () => [{ calendar: 'gregory', timeZone: 'UTC', firstWeekday: 1 }],
  },
  ExpoUpdates: { isEnabled: false, manifest: undefined, manifestString: undefined },
  ExponentConstants: {
    manifest: JSON.stringify({ name: 'Vorlo', slug: 'vorlo', scheme: 'vorlo', extra: {} }),
    executionEnvironment: 'bare',
    appOwnership: null,
  },
  IntentAndroid: { getInitialURL: () => Promise.resolve(phone.link) },
  NativeMicrotasksCxx: { queueMicrotask },
  NativeIdleCallbacksCxx: { requestIdleCallback },
  NativePerformanceCxx: { now: uptime },
  RNGestureHandlerModule: { install: () => true },
  RNGetRandomValues: { getRandomBase64: (length) => 'A'.repeat(Math.ceil(length / 3) * 4) },
  ReanimatedModule: { installTurboModule: () => true },
  VorloLauncherSearch: {
    index(entries) {
      phone.entries = entries;
      return Promise.resolve(null);
    },
  },
  WorkletsModule: { installTurboModule: () => true },
};
const FONTS = [
  'Inter_400Regular',
  'Inter_500Medium',
  'Inter_600SemiBold',
  'SpaceGrotesk_600SemiBold',
  'SpaceGrotesk_700Bold',
  'IBMPlexMono_400Regular',
  'IBMPlexMono_600SemiBold',
];
/** What the app asks for and an Android phone does not have. */
const ABSENT = new Set([
  'ExpoGo',
  'EXDevLauncher',
  'NativeUnimoduleProxy',
  // Other systems keep small records there.
  'PlatformLocalStorage',
  'RNC_AsyncSQLiteDBStorage',
]);

// Without a flag in it, all are as React Native sets them.
const modules = new Map([['NativeReactNativeFeatureFlagsCxx', {}]]);
function moduleNamed(name) {
  if (typeof name !== 'string' || ABSENT.has(name)) return null;
  if (!modules.has(name)) modules.set(name, anyModule(name));
  return modules.get(name);
}

/** Takes any call and answers with a promise of nothing; what begins like a class is one. */
function anyModule(name) {
  const members = {
    getConstants: () => CONSTANTS[name] ?? {},
    addListener: () => ({ remove() {} }),
    removeListeners() {},
    then: undefined,
    toJSON: undefined,
    ...KNOWN[name],
    ...phone.modules[name],
  };
  return new Proxy(members, {
    has: () => true,
    get(_, member) {
      if (member in members || typeof member !== 'string') return members[member];
      return /^[A-Z]/.test(member)
        ? (members[member] = class extends SharedObject {})
        : () => Promise.resolve(null);
    },
  });
}

class EventEmitter {
  addListener() {
    return { remove() {} };
  }
  removeListener() {}
  removeAllListeners() {}
  emit() {}
  listenerCount() {
    return 0;
  }
}
class SharedObject extends EventEmitter {
  release() {}
}
const callable = {};

Object.assign(globalThis, {
  nativeLoggingHook(text, level) {
    if (level >= WARNING) phone.errors.push(text);
  },
  // The phone's engine brings its own promises.
  HermesInternal: { hasPromise: () => true, enablePromiseRejectionTracker() {} },
  RN$Bridgeless: true,
  RN$LegacyInterop_UIManager_getConstants: () => ({ ViewManagerNames: [] }),
  RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({}),
  RN$registerCallableModule: (name, get) => void (callable[name] = get),
  __turboModuleProxy: moduleNamed,
  nativeModuleProxy: new Proxy({}, { get: (_, name) => moduleNamed(name) ?? undefined }),
  expo: {
    EventEmitter,
    NativeModule: class extends EventEmitter {},
    SharedObject,
    SharedRef: class extends SharedObject {},
    modules: new Proxy({}, { get: (_, name) => moduleNamed(name) ?? undefined }),
    getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
  },
  TextEncoder: class {
    encode(text) {
      return Uint8Array.from(unescape(encodeURIComponent(text)), (letter) => letter.charCodeAt(0));
    }
  },
});

// The screen
let handleEvent;
const laidOut = new Set();
/** As if every view were as wide as the screen, and as high as a button. */
function layOut({ tag, props, instance, children }) {
  if (props.onLayout && !laidOut.has(tag)) {
    laidOut.add(tag);
    setTimeout(() => handleEvent(instance, 'topLayout', { layout: BOX }), 1);
  }
  children.forEach(layOut);
}

globalThis.nativeFabricUIManager = {
  registerEventHandler: (handle) => void (handleEvent = handle),
  createNode(tag, name, _, props, instance) {
    // Nothing below it is drawn before it has told where the screen's bars are.
    if (name === 'RNCSafeAreaProvider') {
      setTimeout(() => handleEvent(instance, 'topInsetsChange', INSETS), 5);
    }
    return { tag, name, props: props ?? {}, instance, children: [] };
  },
  cloneNodeWithNewChildren: (node) => ({ ...node, children: [] }),
  cloneNodeWithNewProps: (node, props) => ({ ...node, props: { ...node.props, ...props } }),
  cloneNodeWithNewChildrenAndProps: (node, props) => ({
    ...node,
    props: { ...node.props, ...props },
    children: [],
  }),
  createChildSet: () => [],
  appendChild: (node, child) => void node.children.push(child),
  appendChildToSet: (nodes, child) => void nodes.push(child),
  completeRoot(_, nodes) {
    phone.screen = nodes;
    nodes.forEach(layOut);
  },
  unstable_DefaultEventPriority: 32,
  unstable_getCurrentEventPriority: () => 32,
  measure: (_, answer) => answer(0, 0, BOX.width, BOX.height, 0, 0),
  measureInWindow: (_, answer) => answer(0, 0, BOX.width, BOX.height),
  dispatchCommand() {},
  setIsJSResponder() {},
  setNativeProps() {},
  sendAccessibilityEvent() {},
};
globalThis.__nativeComponentRegistry__hasComponent = () => true;

// The thread that animates
const animator = () =>
  new Proxy(
    {},
    {
      get: (members, name) => (name in members ? members[name] : () => []),
      set(members, name, value) {
        members[name] = value;
        return true;
      },
    },
  );
globalThis.__workletsModuleProxy = animator();
globalThis.__reanimatedModuleProxy = animator();

globalThis.phone = phone;
