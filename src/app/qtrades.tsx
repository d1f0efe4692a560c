export { MyTrades as default } from '@/history/myTrades/MyTrades';
