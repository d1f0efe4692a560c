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

const loginFile = (name) => ({
  type: 'sourceFile',
  filePath: join(__dirname, `src/auth/login/${name}.ts`),
});

// What the login client asks for, and what it gets. Only the client: other code may need the whole.
const { resolveRequest } = config.resolver;
config.resolver.resolveRequest = (context, name, platform) => {
  const resolve = resolveRequest ?? context.resolveRequest;
  // Its token library offers Node code first, which no phone can run.
  if (name === 'jose') {
    return resolve({ ...context, unstable_conditionNames: ['browser'] }, name, platform);
  }
  if (/[\\/]@privy-io[\\/]/.test(context.originModulePath)) {
    // It names two of 700 chains; all of them would run before anybody can sign in.
    if (name === 'viem/chains') return loginFile('loginChains');
    // The rest is only loaded when it is called.
    if (name === 'viem' || name === 'viem/utils') return loginFile('loginLibrary');
  }
  return resolve(context, name, platform);
};

config.serializer.customSerializer = splitPages(config.serializer.customSerializer);

module.exports = config;
