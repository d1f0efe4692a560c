/*
 * Decides by path which peer a request belongs to and gives each peer one function that turns the
 * request into a reply. Backend and login go through tables of calls, the site answers for itself,
 * and the venue is asked directly, with its weight limit in front when a fault has switched that
 * on.
 */
import { createBackendCalls } from '../backend/backend';
import { createLoginCalls } from '../login/login';
import { answerSite, isSitePath } from '../site/site';
import { requestWeight, type VenueAnswer } from '../venue/venue';
import type { World } from '../world';
import { askCalls } from './askCalls';
import type { FaultPlace } from './faults';
import type { Incoming } from './incoming';
import type { Reply } from './reply';

export type Peer = Extract<FaultPlace, 'backend' | 'venue' | 'login' | 'site'>;

type Answer = (incoming: Incoming) => Reply;

const VENUE_PATHS = ['/info', '/exchange', '/explorer'];

/** Null for a path that none of the peers has. */
export function peerOf(path: string): Peer | null {
  if (VENUE_PATHS.includes(path)) return 'venue';
  if (path.startsWith('/login/')) return 'login';
  if (path === '/health' || path.startsWith('/v1/')) return 'backend';
  return isSitePath(path) ? 'site' : null;
}

/** All peers, each answering what belongs to it. */
export function createPeers(world: World): Record<Peer, Answer> {
  // Built once and shared by all requests; what changes is kept in `world`.
  const backend = createBackendCalls();
  const login = createLoginCalls();
  return {
    venue(incoming) {
      const { faults, weightLimit } = world;
      // Without an active fault that matches `weight`, requests are neither checked nor counted.
      if (!faults.limitsWeight) return askVenue(world, incoming);
      // Checked before the venue is asked, so a refused request has no effect and adds no weight.
      const refusal = weightLimit.check(world.now());
      if (refusal) return refusal;
      const reply = askVenue(world, incoming);
      // Only reads have a weight.
      if (incoming.path === '/info') {
        // Added afterwards because the weight may depend on the answer; a text answer is passed as
        // false.
        weightLimit.add(requestWeight(incoming.body, 'json' in reply && reply.json));
      }
      return reply;
    },
    backend: (incoming) => askCalls(world, backend, incoming),
    login: (incoming) => askCalls(world, login, incoming),
    site: (incoming) => answerSite(world, incoming),
  };
}

function askVenue(world: World, incoming: Incoming): Reply {
  const { method, path, body } = incoming;
  if (method !== 'POST') return { status: 405, text: '' };
  const now = world.now();
  const { venue } = world;
  if (path === '/exchange') {
    const answer = venue.exchange(body, now);
    // The signer is kept for the log, also when the venue refuses the action.
    return { ...replyOf(world, incoming, answer), signer: answer.signer };
  }
  const answer = path === '/info' ? venue.info(body, now) : venue.explorer(body, now);
  return replyOf(world, incoming, answer);
}

function replyOf(world: World, { path, bodyText }: Incoming, answer: VenueAnswer): Reply {
  const { httpStatus: status, body } = answer;
  if (status === 200) return { status, json: body };
  // Only the first 200 characters of the request are printed.
  world.printOnce(`POST ${path} ${bodyText.slice(0, 200)}: ${body}`);
  return { status, text: `${body}` };
}
