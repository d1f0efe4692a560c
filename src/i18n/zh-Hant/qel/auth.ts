export { auth } from '../../en/qel/auth';
