export { chart } from '../../en/qel/chart';
