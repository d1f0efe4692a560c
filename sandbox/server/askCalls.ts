/*
 * Runs one request through a table of calls and turns whatever comes of it into a Reply. A defined
 * result becomes a 200 and undefined a 404, while refusalOf sorts whatever was thrown into a
 * Refusal, so that errors leave as answers too.
 */
import { PatchError } from '../venue/venue';
import type { World } from '../world';
import type { Calls } from './calls';
import type { Incoming } from './incoming';
import { Refusal, type Reply } from './reply';

/** Every request ends with an answer, whatever it holds and whatever goes wrong. */
export function askCalls<Paths>(world: World, calls: Calls<Paths>, incoming: Incoming): Reply {
  const { method, path } = incoming;
  try {
    const json = calls.answer(world, incoming);
    if (json !== undefined) return { status: 200, json };
    world.printOnce(`${method} ${path}: there is no such call`);
    return new Refusal(404, 'NOT_FOUND', 'There is no such call.').toReply();
  } catch (error) {
    const refusal = refusalOf(world, error);
    if (refusal.code === 'INVALID_INPUT') world.printOnce(`${method} ${path}: ${refusal.message}`);
    return refusal.toReply();
  }
}

function refusalOf(world: World, error: unknown): Refusal {
  if (error instanceof Refusal) return error;
  if (error instanceof PatchError) return new Refusal(400, 'INVALID_INPUT', error.message);
  if (error instanceof URIError) return new Refusal(400, 'INVALID_INPUT', 'Unreadable path.');
  // Only errors that none of the cases above expects get this far. The detail is printed here, and
  // the client gets the same plain 500 for all of them.
  world.printFault(error);
  return new Refusal(500, 'INTERNAL', 'Something went wrong.');
}
