export { search } from '../../en/qel/search';
