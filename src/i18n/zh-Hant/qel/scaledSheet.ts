export { scaledSheet } from '../../en/qel/scaledSheet';
