export { QelWithdraw as default } from '@/funds/withdrawEntry/page/QelWithdraw';
