/*
 * Checks that a subscriber receives a message once, though it is published twice.
 */
import { expect, test, vi } from 'vitest';
import { Relay } from './relay';

test('what a client publishes again for want of a receipt is read once', () => {
  const relay = new Relay();
  const receive = vi.fn();
  relay.subscribe('a', { id: 'wallet', receive });
  const mail = { message: 'sealed', tag: 1112, publishedAt: 0, from: 'app' };
  relay.publish('a', mail);
  // Only the time differs, so a later time alone makes no new message.
  relay.publish('a', { ...mail, publishedAt: 10_000 });
  expect(receive).toHaveBeenCalledExactlyOnceWith('a', mail);
});
