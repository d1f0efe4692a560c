export { NotificationDetailScreen as default } from '@/notifications/inbox/NotificationDetailScreen';
