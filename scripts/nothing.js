/** In place of a library that is imported and never used: whatever is asked of it does nothing. */
module.exports = new Proxy({}, { get: () => () => null });
