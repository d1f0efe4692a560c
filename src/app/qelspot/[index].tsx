export { QelSpotRoom as default } from '@/marketPage/spot/QelSpotRoom';
