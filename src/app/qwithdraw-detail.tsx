export { QelWithdrawDetail as default } from '@/funds/withdrawals/QelWithdrawDetail';
