export { QelMarkets as default } from '@/home/QelMarkets';
