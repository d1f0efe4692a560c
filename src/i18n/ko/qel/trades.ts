export { trades } from '../../en/qel/trades';
