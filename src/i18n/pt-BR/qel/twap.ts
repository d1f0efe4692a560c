export { twap } from '../../en/qel/twap';
