import type { ClientErrorEvent, ClientEvent } from '@contract/backend';
import { MINUTE_MS } from '@/lib/durations';
import { clock } from '@/platform/clock';
import { quietly } from '../quietly';
import { clip, tidy } from './reportText';

const MAX_MESSAGE = 300;
const MAX_STACK = 4000;
/** Of the stack, when the component stack follows. */
const MAX_SCRIPT_STACK = 2600;
const MAX_ROUTE = 120;
const MAX_META = 64;
const MAX_DIAG_DETAIL = 1500;

const MAX_ERROR_REPORTS = 20;
/** Of those, kept for fatal errors. */
const FATAL_RESERVE = 5;
const MAX_REPORTS_PER_MESSAGE = 3;
const MAX_DIAG_REPORTS = 30;
const MAX_DIAG_PER_NAME_PER_MINUTE = 5;

const DIAG_NAME = /^[a-z0-9_]{1,40}$/;

export type ReportContext = Partial<
  Record<'route' | 'platform' | 'appVersion' | 'build' | 'updateId', unknown>
>;
type ContextFields = Pick<ClientErrorEvent, keyof ReportContext>;

export interface ErrorOptions {
  fatal?: boolean;
  componentStack?: string | null;
}

export interface ErrorReporter {
  /** Answers when the post has ended, however it did; nothing when there was none. */
  sendError(
    kind: ClientErrorEvent['kind'],
    thrown: unknown,
    options?: ErrorOptions,
  ): Promise<void> | undefined;
  sendDiag(name: string, detail: unknown): void;
}

export interface ErrorReporterOptions {
  enabled?: boolean;
  send: (events: ClientEvent[]) => Promise<unknown>;
  context: () => ReportContext;
  now?: () => number;
}

/** Tells the backend of the app's own failures: few, short and without secrets. Never throws. */
export function createErrorReporter({
  enabled = true,
  send,
  context,
  now = clock.now,
}: ErrorReporterOptions): ErrorReporter {
  let errors = 0;
  const perMessage = new Map<string, number>();
  let diags = 0;
  const diagTimes = new Map<string, number[]>();

  // A failed report is dropped. As an unhandled rejection it would be reported in its turn.
  const post = async (event: ClientEvent): Promise<void> => {
    try {
      await send([event]);
    } catch {}
  };

  return {
    sendError: (kind, thrown, { fatal = false, componentStack } = {}) =>
      quietly(() => {
        if (!enabled || errors >= MAX_ERROR_REPORTS - (fatal ? 0 : FATAL_RESERVE)) return;
        const described = describeError(thrown);
        const message = tidy(described.message, MAX_MESSAGE);
        const sent = perMessage.get(message) ?? 0;
        if (sent >= MAX_REPORTS_PER_MESSAGE) return;
        const fields = contextFields(context);
        if (!fields) return;
        perMessage.set(message, sent + 1);
        errors += 1;
        const stack = stackText(described.stack, componentStack);
        return post({ kind, fatal, message, stack, ...fields, at: now() });
      }),

    sendDiag: (name, detail) =>
      quietly(() => {
        if (!enabled || !DIAG_NAME.test(name) || diags >= MAX_DIAG_REPORTS) return;
        const at = now();
        const recent = (diagTimes.get(name) ?? []).filter((time) => at - time < MINUTE_MS);
        diagTimes.set(name, recent);
        if (recent.length >= MAX_DIAG_PER_NAME_PER_MINUTE) return;
        const fields = contextFields(context);
        if (!fields) return;
        recent.push(at);
        diags += 1;
        const text = tidy(stringifyDetail(detail), MAX_DIAG_DETAIL);
        void post({ kind: 'diag', name, detail: text, ...fields, at });
      }),
  };
}

/** Null off the phone: reports are about phones. */
function contextFields(context: () => ReportContext): ContextFields | null {
  const { route, platform, appVersion, build, updateId } = quietly(context) ?? {};
  if (platform !== 'android' && platform !== 'ios') return null;
  return {
    route: tidy(textOf(route), MAX_ROUTE),
    platform,
    appVersion: clip(textOf(appVersion), MAX_META),
    build: clip(textOf(build), MAX_META),
    updateId: clip(textOf(updateId), MAX_META),
  };
}

/** Empty for what is no text. */
const textOf = (value: unknown): string => (typeof value === 'string' ? value : '');

function describeError(thrown: unknown): { message: string; stack: string } {
  try {
    if (typeof thrown === 'string') return { message: thrown, stack: '' };
    if (typeof thrown !== 'object' || thrown === null) {
      return { message: `Thrown: ${String(thrown)}`, stack: '' };
    }
    const error = thrown as Record<'name' | 'message' | 'stack', unknown>;
    const name = textOf(error.name) || 'Error';
    const text = textOf(error.message);
    const isNamed = text.startsWith(`${name}:`);
    return {
      message: !text ? name : isNamed ? text : `${name}: ${text}`,
      stack: textOf(error.stack),
    };
  } catch {
    return { message: 'Unreadable error', stack: '' };
  }
}

function stackText(stack: string, componentStack: string | null | undefined): string {
  const components = componentStack?.trim();
  if (!components) return tidy(stack, MAX_STACK);
  const head = `${tidy(stack, MAX_SCRIPT_STACK)}\n-- components --\n`;
  return head + tidy(components, MAX_STACK - head.length);
}

function stringifyDetail(detail: unknown): string {
  try {
    return textOf(JSON.stringify(detail, (_, value: unknown) => plainValue(value)));
  } catch {
    return '[unserializable detail]';
  }
}

function plainValue(value: unknown): unknown {
  if (typeof value === 'bigint') return value.toString();
  if (value instanceof Error) return `${value.name}: ${value.message}`;
  return value;
}
