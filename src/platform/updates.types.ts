export interface UpdateState {
  /** A new version of the app's code is here, and waits for a restart. */
  isPending: boolean;
  updateId: string | null;
  /** The service starts, asks or downloads. */
  isBusy: boolean;
  /** When it last asked, if that and the download after it went well. */
  answeredAt: number | null;
}

/** New versions of the app's code, without its store. */
export interface UpdateService {
  readonly isEnabled: boolean;
  state(): UpdateState;
  onChange(listener: () => void): () => void;
  /** Whether there is something to fetch: a newer version, or the way back to the built-in one. */
  check(): Promise<boolean>;
  /** Null when nothing new came; an update without an id is the built-in version. */
  fetch(): Promise<{ id: string | null } | null>;
}
