export { home } from '../../en/qel/home';
