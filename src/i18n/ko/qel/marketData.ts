export { marketData } from '../../en/qel/marketData';
