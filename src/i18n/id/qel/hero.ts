export { hero } from '../../en/qel/hero';
