export { QelFutures as default } from '@/trade/QelFutures';
