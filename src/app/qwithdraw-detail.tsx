export { QelWithdrawDetail as default } from '@/funds/withdraw/history/QelWithdrawDetail';
