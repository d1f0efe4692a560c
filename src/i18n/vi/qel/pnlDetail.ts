export { pnlDetail } from '../../en/qel/pnlDetail';
