export { receipts } from '../../en/qel/receipts';
