export { AccountScreen as default } from '@/account/page/AccountScreen';
