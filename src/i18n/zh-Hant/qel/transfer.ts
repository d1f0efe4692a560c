export { transfer } from '../../en/qel/transfer';
