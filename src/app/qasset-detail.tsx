export { QelAssetDetail as default } from '@/history/ledger/QelAssetDetail';
