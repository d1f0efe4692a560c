export { approval } from '../../en/qel/approval';
