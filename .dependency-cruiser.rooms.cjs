const { options } = require('./.dependency-cruiser.cjs');

/** Folders need each other in one direction only. Tests may look into any of them. */
module.exports = {
  forbidden: [
    {
      name: 'no-room-circles',
      scope: 'folder',
      severity: 'error',
      from: {},
      to: { circular: true },
    },
  ],
  options: { ...options, exclude: { path: '\\.test\\.tsx?$|/testing/' } },
};
