import type { ErrorCode } from '@contract/backend';

/** What a peer answers: JSON, or a plain text. */
export type Reply = { status: number; headers?: Record<string, string>; signer?: string | null } & (
  { json: unknown } | { text: string }
);

/** Thrown by a call of the backend or the login service, and sent as their usual error record. */
export class Refusal extends Error {
  override name = 'Refusal';

  constructor(
    readonly status: number,
    readonly code: ErrorCode,
    message: string,
    /** What some errors carry beside the record. */
    readonly extra: object = {},
  ) {
    super(message);
  }

  toReply(): Reply {
    return { status: this.status, json: { error: this.toRecord(), ...this.extra } };
  }

  private toRecord() {
    const retryable = this.status === 429 || this.status >= 500;
    return { code: this.code, message: this.message, retryable };
  }
}

export const notFound = (what: string) => new Refusal(404, 'NOT_FOUND', `${what} was not found.`);
