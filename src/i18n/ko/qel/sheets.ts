export { sheets } from '../../en/qel/sheets';
