export { QelAssets as default } from '@/assets/QelAssets';
