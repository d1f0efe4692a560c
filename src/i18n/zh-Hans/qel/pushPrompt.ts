export { pushPrompt } from '../../en/qel/pushPrompt';
