export { crash } from '../../en/qel/crash';
