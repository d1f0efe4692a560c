import type { RunningBuild } from './runningBuild.types';

export const runningBuild = (): RunningBuild => ({
  platform: 'web',
  appVersion: null,
  build: null,
  updateId: null,
});
