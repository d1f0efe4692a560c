import type Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { qel } from '@/ui/tokens';

export type NotificationCategory =
  'trade' | 'risk' | 'money' | 'market' | 'points' | 'system' | 'custom';

export const CATEGORY_LABEL_KEY = {
  trade: 'growth.catTrade',
  risk: 'growth.catRisk',
  money: 'growth.catMoney',
  market: 'growth.catMarket',
  points: 'growth.catPoints',
  system: 'growth.catSystem',
  custom: 'growth.catAnnouncements',
} as const satisfies Record<NotificationCategory, string>;

/** Of the types that older notifications still have. */
const OLDER_TYPES: Partial<Record<string, NotificationCategory>> = {
  order_filled: 'trade',
  order_failed: 'trade',
  liquidation_warning: 'risk',
  pnl_move: 'trade',
  referral_reward: 'points',
  copy_paused: 'risk',
  leader_opened: 'trade',
};

export function categoryOf(type: string): NotificationCategory {
  const [family = ''] = type.split('.');
  if (type.includes('.') && Object.hasOwn(CATEGORY_LABEL_KEY, family)) {
    return family as NotificationCategory;
  }
  return (Object.hasOwn(OLDER_TYPES, type) && OLDER_TYPES[type]) || 'custom';
}

type IconName = ComponentProps<typeof Ionicons>['name'];

const ICONS: Partial<Record<string, IconName>> = {
  'trade.filled': 'checkmark-circle',
  'trade.partial': 'ellipsis-horizontal-circle',
  'trade.canceled': 'close-circle',
  'trade.sl_triggered': 'shield-half',
  'trade.tp_triggered': 'trophy',
  'trade.twap_done': 'time',
  'trade.position_closed': 'flag',
  'risk.margin_warning': 'warning',
  'risk.liq_imminent': 'alert-circle',
  'risk.liquidated': 'skull',
  'risk.adl': 'git-compare',
  'risk.funding_anomaly': 'flash',
  'money.deposit_detected': 'arrow-down-circle-outline',
  'money.deposit_credited': 'arrow-down-circle',
  'money.previous_wallet_step': 'swap-horizontal',
  'money.withdrawal_initiated': 'arrow-up-circle-outline',
  'money.withdrawal_completed': 'arrow-up-circle',
  'money.withdrawal_failed': 'close-circle',
  'money.reward_paid': 'gift',
  'market.delisting': 'remove-circle',
  'market.sharp_move': 'pulse',
  'market.price_alert': 'notifications-outline',
  'points.weekly': 'star',
  'system.outage': 'cloud-offline',
  'system.update': 'download',
  'custom.announcement': 'megaphone',
  order_filled: 'checkmark-circle',
  order_failed: 'close-circle',
  liquidation_warning: 'warning',
  pnl_move: 'trending-up',
  referral_reward: 'gift',
  copy_paused: 'pause-circle',
  leader_opened: 'megaphone',
};

export const iconFor = (type: string): IconName =>
  (Object.hasOwn(ICONS, type) && ICONS[type]) || 'notifications';

const TONES: Partial<Record<NotificationCategory, string>> = {
  risk: qel.down,
  trade: qel.accent,
  money: qel.up,
  system: '#F0B90B',
};

export const toneFor = (type: string): string => TONES[categoryOf(type)] ?? qel.sub;
