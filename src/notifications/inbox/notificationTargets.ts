import type { NotificationData, NotificationRecord } from '@contract/backend';
import { pageOfLink } from '@/lib/pageOfLink';
import { factReader, pairIndexOf } from './notificationFacts';
import { categoryOf } from './notificationLook';

const WITHDRAW_HISTORY_ROUTE = '/qwithdraw-history';

/** The pages that a row of the inbox opens. Those that end in "/" stand for all below them. */
const PAGES = [
  '/qfutures',
  '/qassets',
  '/qmarkets',
  '/qhome',
  '/qelmarket/',
  '/qelspot/',
  '/qtwap/',
  '/qtrade-detail',
  '/qtrades',
  '/qdeposit-history',
  '/qdeposit',
  '/qwithdraw-detail',
  '/qwithdraw-history',
  '/qwithdraw',
  '/qelpoints',
  '/qelreferral',
  '/qelearn',
  '/qfee-rate',
  '/qpnl',
  '/qasset-detail',
  '/qsearch',
  '/account',
];

type Told = Pick<NotificationRecord, 'type' | 'data'>;

/** Where a row of the inbox leads: to the page that it names, else to its own details. */
export function tapRouteOf(record: Told & Pick<NotificationRecord, 'id'>): string {
  const target = targetOf(record);
  const isOpenable = target !== null && isListedPage(target);
  return isOpenable ? target : `/notification-detail?id=${encodeURIComponent(record.id)}`;
}

export function targetOf({ type, data }: Told): string | null {
  const link = withdrawalLinkOf(type, data) ?? deeplinkOf(data);
  if (link) return link;
  const pairIndex = pairIndexOf(factReader(data));
  if (data?.assetClass === 'spot') {
    if (pairIndex !== null) return `/qelspot/${pairIndex}`;
  } else {
    // An empty coin says that the notification is about no market.
    const symbol = typeof data?.coin === 'string' ? data.coin : data?.symbol;
    if (symbol && typeof symbol === 'string') return pageOfLink(`/qelmarket/${symbol}`);
  }
  if (type === 'referral_reward' || type === 'money.reward_paid') return '/qelreferral';
  const category = categoryOf(type);
  if (category === 'money') return '/qassets';
  return category === 'points' ? '/qelpoints' : null;
}

/** The page of the withdrawal that a notification is about; null when it is about none. */
export function withdrawalLinkOf(type: unknown, data: NotificationData | undefined): string | null {
  if (!/^money\.withdrawal_(initiated|completed|failed)$/.test(String(type))) return null;
  const link = deeplinkOf(data);
  // The page of a new withdrawal tells nothing about this one.
  if (link && !/^\/qwithdraw(\?|$)/.test(link)) return link;
  const id = typeof data?.withdrawalId === 'string' ? data.withdrawalId.trim() : '';
  return id ? `/qwithdraw-detail?id=${encodeURIComponent(id)}` : WITHDRAW_HISTORY_ROUTE;
}

/** A path of the app. Two slashes would begin the address of another host. */
export function deeplinkOf(data: NotificationData | undefined): string | null {
  const link = data?.deeplink;
  return typeof link === 'string' && /^\/(?!\/)/.test(link) ? pageOfLink(link) : null;
}

const isListedPage = (path: string): boolean =>
  PAGES.some((page) =>
    page.endsWith('/') ? path.startsWith(page) : path === page || path.startsWith(`${page}?`),
  );
