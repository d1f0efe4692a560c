export { PasskeyScreen as default } from '@/auth/passkeys/PasskeyScreen';
