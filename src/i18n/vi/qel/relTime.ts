export { relTime } from '../../en/qel/relTime';
