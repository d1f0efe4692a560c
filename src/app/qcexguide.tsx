export { QelCexGuide as default } from '@/funds/deposit/guide/QelCexGuide';
