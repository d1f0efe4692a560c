export { manage } from '../../en/qel/manage';
