export { terminal } from '../../en/qel/terminal';
