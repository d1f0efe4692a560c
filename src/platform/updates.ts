import * as Updates from 'expo-updates';
import type { UpdateService } from './updates.types';

export const updateService: UpdateService = {
  isEnabled: Updates.isEnabled,
  state() {
    const now = Updates.latestContext;
    const hasFailed = now.checkError || now.downloadError;
    return {
      isPending: now.isUpdatePending,
      updateId: now.downloadedManifest?.id ?? null,
      isBusy: now.isStartupProcedureRunning || now.isChecking || now.isDownloading,
      answeredAt: hasFailed ? null : (now.lastCheckForUpdateTime?.getTime() ?? null),
    };
  },
  onChange(listener) {
    const subscription = Updates.addUpdatesStateChangeListener(() => listener());
    return () => subscription.remove();
  },
  async check() {
    const { isAvailable, isRollBackToEmbedded } = await Updates.checkForUpdateAsync();
    return isAvailable || isRollBackToEmbedded;
  },
  async fetch() {
    const { isNew, isRollBackToEmbedded, manifest } = await Updates.fetchUpdateAsync();
    return isNew || isRollBackToEmbedded ? { id: manifest?.id ?? null } : null;
  },
};
