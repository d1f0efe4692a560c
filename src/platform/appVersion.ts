import Constants from 'expo-constants';
import { runningBuild } from './runningBuild';

/** The version a person tells us when they ask for help; null where nobody can tell. */
export const appVersion = (): string | null =>
  runningBuild().appVersion ?? Constants.expoConfig?.version ?? null;
