export { orderType } from '../../en/qel/orderType';
