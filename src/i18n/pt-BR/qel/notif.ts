export { notif } from '../../en/qel/notif';
