/* global nativeSide */
/**
 * Runs before the app on the bare engine, in place of the phone's native side: whatever the app asks
 * for is there, takes every call, and never answers.
 */
globalThis.startedAt = Date.now();

globalThis.nativeSide = (function () {
  const known = { manifest: {}, manifestString: '{}', ExpoGo: undefined };
  const anything = new Proxy(function () {}, {
    get(target, name) {
      if (name === Symbol.toPrimitive) return () => 0;
      if (name === Symbol.iterator || name === 'toJSON') return undefined;
      if (name === 'prototype') return target.prototype;
      return name in known ? known[name] : anything;
    },
    set(_, name, value) {
      known[name] = value;
      return true;
    },
    has: () => true,
    apply: () => anything,
    construct: () => ({}),
  });
  return anything;
})();

Object.assign(globalThis, {
  expo: nativeSide,
  nativeModuleProxy: nativeSide,
  nativeFabricUIManager: nativeSide,
  __turboModuleProxy: (name) => (name === 'ExpoGo' ? null : nativeSide),
  nativeLoggingHook() {},
  RN$Bridgeless: true,
  RN$registerCallableModule() {},
  RN$useAlwaysAvailableJSErrorHandling: true,
  RN$handleException(error) {
    // The app reports by the same way what it only complains of.
    if (error.name !== 'console.error') throw error;
  },
  performance: { now: () => Date.now() },
  location: { href: 'http://app/', origin: 'http://app', pathname: '/', search: '' },
  queueMicrotask: (run) => void Promise.resolve().then(run),
  setInterval: () => 0,
  clearInterval() {},
  crypto: { getRandomValues: (bytes) => bytes.fill(7) },
  TextDecoder: function () {},
  TextEncoder: function () {},
});
TextEncoder.prototype.encode = (text) =>
  Uint8Array.from(unescape(encodeURIComponent(text)), (letter) => letter.charCodeAt(0));

// The phone's engine is newer than the one that can be had alone.
(function () {
  const add = (owner, name, value) => {
    if (!owner[name]) Object.defineProperty(owner, name, { value, configurable: true });
  };
  function at(index) {
    return this[index < 0 ? this.length + index : index];
  }
  for (const type of [Array, String, Object.getPrototypeOf(Uint8Array)]) {
    add(type.prototype, 'at', at);
  }
  add(Object, 'hasOwn', (owner, name) => Object.prototype.hasOwnProperty.call(owner, name));
  add(Array.prototype, 'toSorted', function (order) {
    return this.slice().sort(order);
  });
  add(Promise, 'allSettled', () => new Promise(() => {}));
  function Format() {}
  Object.assign(Format.prototype, {
    format: String,
    formatToParts: () => [],
    resolvedOptions: () => ({ locale: 'en', timeZone: 'UTC' }),
    select: () => 'other',
  });
  const formats = { NumberFormat: Format, DateTimeFormat: Format, PluralRules: Format };
  add(globalThis, 'Intl', formats);
})();
