export { QelDepositNetwork as default } from '@/funds/deposit/entry/QelDepositNetwork';
