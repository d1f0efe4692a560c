export { QelWithdrawRecent as default } from '@/funds/withdrawEntry/destination/QelWithdrawRecent';
