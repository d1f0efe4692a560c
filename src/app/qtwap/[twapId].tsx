export { TwapRunningDetail as default } from '@/trade/twap/details/TwapRunningDetail';
