/** What the app runs as. The last three are null where nobody can tell. */
export interface RunningBuild {
  platform: string;
  appVersion: string | null;
  build: string | null;
  /** Of the over-the-air update that is running. */
  updateId: string | null;
}
