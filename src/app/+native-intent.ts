export { followedLink as redirectSystemPath } from '@/shell/followedLink';
