export { QelWithdrawHistory as default } from '@/funds/withdrawals/QelWithdrawHistory';
