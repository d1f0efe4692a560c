export { region } from '../../en/qel/region';
