export { orderForm } from '../../en/qel/orderForm';
