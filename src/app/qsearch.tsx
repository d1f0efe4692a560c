export { QelSearch as default } from '@/search/QelSearch';
