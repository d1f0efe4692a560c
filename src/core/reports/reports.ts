import type { ClientErrorEvent } from '@contract/backend';
import { PREVIEW } from '@/settings/auth';
import { api } from '../backend/api';
import { createErrorReporter, type ErrorOptions, type ReportContext } from './errorReporter';

let route = '';
let readDevice: () => ReportContext = () => ({});

const reporter = createErrorReporter({
  enabled: !PREVIEW,
  send: (events) => api.POST('/v1/client/errors', { body: { events } }),
  context: () => ({ ...readDevice(), route }),
});

/** Where the user is, for later reports. */
export function setReportRoute(path: string): void {
  route = path;
}

/** Nothing is sent before this has told what the app runs on. */
export function setReportDevice(read: () => ReportContext): void {
  readDevice = read;
}

/** Never throws. Answers when the post has ended; nothing when there was none. */
export const reportError = (
  kind: ClientErrorEvent['kind'],
  thrown: unknown,
  options?: ErrorOptions,
): Promise<void> | undefined => reporter.sendError(kind, thrown, options);

/** Never throws. The name is in lower-case letters, digits and "_"; the detail holds no secrets. */
export const reportDiag = (name: string, detail: Record<string, unknown>): void =>
  reporter.sendDiag(name, detail);
