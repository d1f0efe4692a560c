export { alerts } from '../../en/qel/alerts';
