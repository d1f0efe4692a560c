import { fetchWithDeadline, READ_DEADLINE_MS } from '@/core/timers/deadlines';
import { inTime } from '@/core/timers/inTime';
import { APP_SHARE_URL } from '@/settings/hosts';
import { isSvgContentType, MAX_SVG_BYTES, stripSvgLead, validateSvgBody } from './svgText';

const ICON_HOST_BASE = `${APP_SHARE_URL}/icons`;

/** The version stands in the address, so that no cache on the way gives an older drawing. */
export const iconSvgUrl = (name: string, hash: string): string =>
  `${ICON_HOST_BASE}/${name}.svg?v=${hash}`;

/** Null when it cannot be had. */
export async function fetchManifestText(): Promise<string | null> {
  const answer = await get(`${ICON_HOST_BASE}/manifest.json`, 'application/json');
  return answer && bodyOf(answer);
}

/** A drawing that may be shown, or null. */
export async function fetchSvgText(url: string): Promise<string | null> {
  const answer = await get(url, 'image/svg+xml');
  if (!answer || !isSvgContentType(answer.headers.get('content-type'))) return null;
  if (Number(answer.headers.get('content-length')) > MAX_SVG_BYTES) return null;
  const text = stripSvgLead((await bodyOf(answer)) ?? '');
  return validateSvgBody(text).ok ? text : null;
}

async function get(url: string, accept: string): Promise<Response | null> {
  const request = fetchWithDeadline(url, { headers: { accept } }, READ_DEADLINE_MS);
  const answer = await request.catch(() => null);
  return answer?.ok ? answer : null;
}

/** With a deadline of its own: an answer may stop in the middle. */
const bodyOf = (answer: Response): Promise<string | null> =>
  inTime(answer.text(), READ_DEADLINE_MS, () => new Error('late')).catch(() => null);
