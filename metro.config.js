const { createHash } = require('node:crypto');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// Build settings are written into the compiled code, so a changed setting is another cache.
const settings = Object.entries(process.env)
  .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
  .sort(([a], [b]) => (a < b ? -1 : 1));
config.cacheVersion = createHash('sha256').update(JSON.stringify(settings)).digest('hex');

// The login client's token library offers Node code first, which no phone can run.
const { resolveRequest } = config.resolver;
config.resolver.resolveRequest = (context, name, platform) => {
  const resolve = resolveRequest ?? context.resolveRequest;
  return name === 'jose'
    ? resolve({ ...context, unstable_conditionNames: ['browser'] }, name, platform)
    : resolve(context, name, platform);
};

module.exports = config;
