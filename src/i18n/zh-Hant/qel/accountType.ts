export { accountType } from '../../en/qel/accountType';
