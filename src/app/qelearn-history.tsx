export { QelEarnHistory as default } from '@/funds/earn/history/QelEarnHistory';
