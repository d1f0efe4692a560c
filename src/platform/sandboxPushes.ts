import type { PushMessage } from '@contract/backend';
import { env } from '@/settings/hosts';
import { ask } from './dialogs';
import { keyValueStore } from './keyValueStore';
import type { ArrivedPush, PushPermission, PushService, PushTap } from './pushService.types';
import { randomBytes } from './randomBytes';

/** What this device remembers, as a phone's system would. */
interface Kept {
  token: string;
  answer: 'none' | 'allowed' | 'refused';
}

const KEPT_KEY = 'sandbox.pushes';
const RECONNECT_MS = 1000;
/** A tap that comes this soon after the first connection has started the app. */
const LAUNCH_MS = 1000;

const arrivals = new Set<(push: ArrivedPush) => void>();
const taps = new Set<(tap: PushTap) => void>();
let launchTap: Promise<PushTap | null> | null = null;
let tellLaunch: ((tap: PushTap | null) => void) | null = null;
let socket: WebSocket | null = null;

/** Stands in for the push service of a phone: the sandbox sends what it would send there. */
export const sandboxPushes: PushService = {
  isDevice: true,
  permission: async () => permissionOf(await readKept()),
  async askPermission() {
    const kept = await readKept();
    if (kept.answer !== 'none') return permissionOf(kept);
    return decide('Allow Vorlo to send you notifications?');
  },
  openSettings: async () => void (await decide('Settings: notifications of Vorlo')),
  async createChannels() {},
  token: async () => (await readKept()).token,
  async setBadge() {},
  async dismissAll() {},
  showWhen() {}, // only ever arrive while the page is open
  onArrival: (listener) => listen(arrivals, listener),
  onTap: (listener) => listen(taps, listener),
  launchTap() {
    launchTap ??= new Promise((resolve) => {
      tellLaunch = resolve;
      setTimeout(() => resolve(null), LAUNCH_MS);
    });
    return launchTap.finally(() => (tellLaunch = null));
  },
};

async function decide(title: string): Promise<PushPermission> {
  const answer = await ask({
    title,
    buttons: [
      { key: 'refused', label: 'No', kind: 'cancel' },
      { key: 'allowed', label: 'Allow' },
    ],
  });
  const kept = { ...(await readKept()), answer: answer ?? 'refused' };
  await keyValueStore.set(KEPT_KEY, JSON.stringify(kept));
  void connect();
  return permissionOf(kept);
}

async function readKept(): Promise<Kept> {
  const text = await keyValueStore.get(KEPT_KEY);
  if (text) return JSON.parse(text) as Kept;
  const kept: Kept = { token: `device-${randomBytes(8).join('')}`, answer: 'none' };
  await keyValueStore.set(KEPT_KEY, JSON.stringify(kept));
  return kept;
}

const permissionOf = ({ answer }: Kept): PushPermission => ({
  isGranted: answer === 'allowed',
  canAsk: answer === 'none',
});

function listen<Listener>(listeners: Set<Listener>, listener: Listener): () => void {
  listeners.add(listener);
  void connect();
  return () => {
    listeners.delete(listener);
    if (arrivals.size + taps.size === 0) socket?.close();
  };
}

async function connect() {
  const { token, answer } = await readKept();
  if (socket || answer !== 'allowed' || arrivals.size + taps.size === 0) return;
  socket = new WebSocket(`${env.apiBaseUrl.replace(/^http/, 'ws')}/push?token=${token}`);
  socket.onmessage = ({ data }) => receive(JSON.parse(String(data)) as PushMessage);
  socket.onclose = () => {
    socket = null;
    setTimeout(() => void connect(), RECONNECT_MS);
  };
}

function receive({ id, title, body, data, date, tapped }: PushMessage) {
  if (!tapped) return arrivals.forEach((tell) => tell({ title, body, data }));
  const tap = { id, action: 'tap', date, data };
  if (tellLaunch) return tellLaunch(tap);
  taps.forEach((tell) => tell(tap));
}
