export { state } from '../../en/qel/state';
