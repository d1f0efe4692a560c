export { TradeDetail as default } from '@/history/orderDetail/TradeDetail';
