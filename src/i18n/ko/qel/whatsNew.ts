export { whatsNew } from '../../en/qel/whatsNew';
