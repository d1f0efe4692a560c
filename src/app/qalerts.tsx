export { QelPriceAlerts as default } from '@/notifications/priceAlerts/QelPriceAlerts';
