export { QelWithdrawRecent as default } from '@/funds/withdraw/entry/destination/QelWithdrawRecent';
