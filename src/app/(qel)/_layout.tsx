export { QelTabsLayout as default } from '@/shell/QelTabsLayout';
