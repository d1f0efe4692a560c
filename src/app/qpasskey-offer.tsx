export { PasskeyOfferScreen as default } from '@/auth/passkeys/PasskeyOfferScreen';
