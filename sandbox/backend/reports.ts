/*
 * Takes error reports and metrics from the client: errors are added to the world's log, while
 * metrics are merely counted and then dropped.
 */
import type { paths } from '@contract/backend';
import type { Calls } from '../server/calls';
import { isList } from '../server/fields';
import { Refusal } from '../server/reply';

const MOST_METRICS = 20;

/** Reports are read in the log of the control port. */
export function addReportCalls(calls: Calls<paths>) {
  calls.on('post', '/v1/client/errors', { events: isList }, ({ world, body }) => {
    world.log.addReports(body.events);
    return {};
  });

  calls.on('post', '/v1/metrics/client', { events: isList }, ({ body }) => {
    // Twenty events pass, twenty-one are refused as a whole.
    if (body.events.length > MOST_METRICS) {
      throw new Refusal(400, 'INVALID_INPUT', `At most ${MOST_METRICS} events a call.`);
    }
    return {};
  });
}
