export { scaledTicket } from '../../en/qel/scaledTicket';
