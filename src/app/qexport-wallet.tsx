export { QelExportWallet as default } from '@/account/export/QelExportWallet';
