export { growth } from '../../en/qel/growth';
