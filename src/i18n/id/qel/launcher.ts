export { launcher } from '../../en/qel/launcher';
