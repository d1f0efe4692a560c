import { nativeApplicationVersion, nativeBuildVersion } from 'expo-application';
import { updateId } from 'expo-updates';
import { Platform } from 'react-native';
import type { RunningBuild } from './runningBuild.types';

export const runningBuild = (): RunningBuild => ({
  platform: Platform.OS,
  appVersion: nativeApplicationVersion,
  build: nativeBuildVersion,
  updateId,
});
