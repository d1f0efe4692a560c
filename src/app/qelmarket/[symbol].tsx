export { QelMarketDetail as default } from '@/marketPage/QelMarketDetail';
