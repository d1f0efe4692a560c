export { QelWithdrawNetwork as default } from '@/funds/withdrawEntry/destination/QelWithdrawNetwork';
