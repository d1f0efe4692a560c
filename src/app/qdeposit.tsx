export { QelDeposit as default } from '@/funds/deposit/address/QelDeposit';
