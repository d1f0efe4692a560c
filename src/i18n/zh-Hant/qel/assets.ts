export { assets } from '../../en/qel/assets';
