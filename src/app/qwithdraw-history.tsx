export { QelWithdrawHistory as default } from '@/funds/withdraw/history/QelWithdrawHistory';
