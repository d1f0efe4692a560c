import type { Context } from 'hono';

/** One request, read whole. */
export interface Incoming {
  method: string;
  /** As the client reaches it: a phone does so by another name. */
  origin: string;
  /** As it was sent, so that an encoded slash does not part a segment. */
  path: string;
  query: URLSearchParams;
  token: string | null;
  bodyText: string;
  /** Undefined when there is none, or none that can be read. */
  body: unknown;
}

export async function readIncoming({ req }: Context): Promise<Incoming> {
  const url = new URL(req.url);
  const bodyText = req.method === 'GET' ? '' : await req.text();
  return {
    method: req.method,
    origin: url.origin,
    path: url.pathname,
    query: url.searchParams,
    token: req.header('Authorization')?.match(/^Bearer (.+)$/i)?.[1] ?? null,
    bodyText,
    body: parseBody(bodyText),
  };
}

function parseBody(text: string): unknown {
  try {
    return text === '' ? undefined : JSON.parse(text);
  } catch {
    return undefined;
  }
}
