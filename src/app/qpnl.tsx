export { QelPnl as default } from '@/history/analysis/QelPnl';
