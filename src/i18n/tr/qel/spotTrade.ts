export { spotTrade } from '../../en/qel/spotTrade';
