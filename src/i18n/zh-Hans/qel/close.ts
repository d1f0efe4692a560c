export { close } from '../../en/qel/close';
