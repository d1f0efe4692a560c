export { earn } from '../../en/qel/earn';
