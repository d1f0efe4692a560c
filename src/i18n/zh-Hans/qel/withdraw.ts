export { withdraw } from '../../en/qel/withdraw';
