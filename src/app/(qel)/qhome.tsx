export { QelHome as default } from '@/home/QelHome';
