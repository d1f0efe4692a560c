export { QelFutures as default } from '@/terminal/QelFutures';
