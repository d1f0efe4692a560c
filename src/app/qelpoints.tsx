export { QelPoints as default } from '@/account/points/QelPoints';
