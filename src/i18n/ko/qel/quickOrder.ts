export { quickOrder } from '../../en/qel/quickOrder';
