export { twapTicket } from '../../en/qel/twapTicket';
