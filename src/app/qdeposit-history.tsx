export { QelDepositHistory as default } from '@/funds/deposit/history/QelDepositHistory';
