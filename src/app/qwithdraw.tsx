export { QelWithdraw as default } from '@/funds/withdraw/entry/page/QelWithdraw';
