export { QelWithdrawNetwork as default } from '@/funds/withdraw/entry/destination/QelWithdrawNetwork';
