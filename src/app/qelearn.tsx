export { QelEarn as default } from '@/funds/earn/page/QelEarn';
