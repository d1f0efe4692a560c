export { passkey } from '../../en/qel/passkey';
