import { UserError } from '@/i18n/userError';

/** For a close or a stop that came too late: a stop loss, or another close, was quicker. */
export const positionClosedError = (): UserError =>
  new UserError('positionClosed', 'This position is already closed.');

export const isPositionClosedError = (error: unknown): boolean =>
  error instanceof UserError && error.code === 'positionClosed';
