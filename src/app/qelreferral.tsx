export { QelReferral as default } from '@/account/referral/QelReferral';
