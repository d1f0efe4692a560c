export { QelCreatePriceAlert as default } from '@/notifications/priceAlerts/QelCreatePriceAlert';
