/*
 * Lets a user read notifications, mark them as read and register phones for pushes. Everything is
 * kept on the user's own record, where rows are changed in place and phones are a set of tokens.
 */
import type { paths } from '@contract/backend';
import type { Calls } from '../server/calls';
import { isText, oneOf, optional } from '../server/fields';
import { notFound } from '../server/reply';
import { noteTrades } from './tradeNotifications';

export function addNotificationCalls(calls: Calls<paths>) {
  calls.on('get', '/v1/notifications', null, (call) => {
    // Trades are noted first, so that their notifications are already in the list returned below.
    noteTrades(call.world, call.user());
    return call.user().notifications;
  });

  calls.on('post', '/v1/notifications/{id}/read', null, (call) => {
    const row = call.user().notifications.find(({ id }) => id === call.path.id);
    if (!row) throw notFound('This notification');
    row.read = true;
    return {};
  });

  calls.on('post', '/v1/notifications/read-all', null, (call) => {
    for (const row of call.user().notifications) row.read = true;
    return {};
  });

  calls.on(
    'post',
    '/v1/notifications/device',
    { token: isText, platform: oneOf('android'), locale: optional(isText) },
    (call) => {
      const user = call.user();
      // A phone belongs to who signed in on it last.
      for (const other of call.world.users.all()) other.devices.delete(call.body.token);
      // Must follow the loop, which takes the token from this user too.
      user.devices.add(call.body.token);
      return {};
    },
  );
  calls.on('delete', '/v1/notifications/device', { token: isText }, (call) => {
    // Deleting a token that is not there does nothing and still succeeds.
    call.user().devices.delete(call.body.token);
    return {};
  });
}
