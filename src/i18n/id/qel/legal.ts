export { legal } from '../../en/qel/legal';
