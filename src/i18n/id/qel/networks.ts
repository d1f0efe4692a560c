export { networks } from '../../en/qel/networks';
