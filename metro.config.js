const { createHash } = require('node:crypto');
const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const { splitPages } = require('./scripts/splitPages');

const config = getDefaultConfig(__dirname);

// Build settings are written into the compiled code, so a changed setting is another cache.
const settings = Object.entries(process.env)
  .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
  .sort(([a], [b]) => (a < b ? -1 : 1));
config.cacheVersion = createHash('sha256').update(JSON.stringify(settings)).digest('hex');

// Packages of the checkout's page, which is built by itself: a hundred thousand files.
config.resolver.blockList = [config.resolver.blockList ?? [], /[\\/]checkoutPage[\\/]/].flat();

// What reads QR codes in a browser.
config.resolver.assetExts.push('wasm');

// What the login client imports, and the file of ours that it gets: these libraries would run before
// anybody can sign in. Only the client gets it, other code may need the whole.
const LOGIN_FILES = {
  jose: 'loginTokens',
  '@privy-io/encoding': 'loginTokens',
  viem: 'loginStandIns',
  'viem/chains': 'loginStandIns',
  'viem/utils': 'loginStandIns',
  'libphonenumber-js/min': 'loginStandIns',
  'libphonenumber-js/examples.mobile.json': 'loginStandIns',
  '@privy-io/api-base': 'loginStandIns',
};
/**
 * What packages bring for features that the app does not use, and who asks for it. They get functions
 * that do nothing, not an empty module: on Android the router calls some while it loads.
 */
const UNUSED = [
  // The ICU format of texts, with a table of HTML names that would be built at each start.
  [/^\.\/IcuTrans/, /[\\/]react-i18next[\\/]/],
  // Tabs and tool bars of the system's own kind, with an icon font of a megabyte.
  [/^(expo-symbols|@expo\/ui)(\/|$)/, /[\\/]expo-router[\\/]/],
];
const { resolveRequest } = config.resolver;
config.resolver.resolveRequest = (context, name, platform) => {
  if (UNUSED.some(([what, who]) => what.test(name) && who.test(context.originModulePath))) {
    return { type: 'sourceFile', filePath: join(__dirname, 'scripts/nothing.js') };
  }
  const file = /[\\/]@privy-io[\\/]/.test(context.originModulePath) && LOGIN_FILES[name];
  if (file) return { type: 'sourceFile', filePath: join(__dirname, `src/auth/login/${file}.ts`) };
  return (resolveRequest ?? context.resolveRequest)(context, name, platform);
};

// On the phone these load what they import when they first use it: a sign-in page needs neither the
// texts of other pages nor what a start step has called at a sign-out.
const LATE = /[\\/]src[\\/](\w+[\\/]start\w*|i18n[\\/][\w-]+[\\/]qel)\.ts$/;
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (entries, options, dependenciesOf) => {
  const { transform } = await getTransformOptions(entries, options, dependenciesOf);
  // The bundler only takes a list of those that load everything at once.
  const others = new Proxy({}, { has: (_, path) => !LATE.test(path) });
  const isPhone = options.platform !== 'web';
  return { transform: { ...transform, inlineRequires: isPhone && { blockList: others } } };
};

config.serializer.customSerializer = splitPages(config.serializer.customSerializer);

module.exports = config;
