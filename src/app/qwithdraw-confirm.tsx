export { QelWithdrawConfirm as default } from '@/funds/withdrawing/confirm/QelWithdrawConfirm';
