export { deposit } from '../../en/qel/deposit';
