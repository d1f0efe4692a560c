export { pnl } from '../../en/qel/pnl';
