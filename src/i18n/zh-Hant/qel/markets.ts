export { markets } from '../../en/qel/markets';
