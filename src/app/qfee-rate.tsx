export { QelFeeRate as default } from '@/account/fees/QelFeeRate';
