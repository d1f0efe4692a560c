export { positionShare } from '../../en/qel/positionShare';
