export { QelWithdrawConfirm as default } from '@/funds/withdraw/sending/confirm/QelWithdrawConfirm';
