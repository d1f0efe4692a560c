export { tpsl } from '../../en/qel/tpsl';
