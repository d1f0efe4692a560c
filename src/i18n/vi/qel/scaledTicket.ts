import type { LanguageTables } from '../../languageTables';

export const scaledTicket = {
  marketChanged: 'Thị trường đã thay đổi — hãy xem lại lệnh.',
  previewChanged: 'Các lệnh đã thay đổi so với bản xem trước — hãy xem lại lệnh.',
  placedFallback: 'Đã đặt {{placed}}/{{total}} lệnh',
} satisfies LanguageTables['qel']['scaledTicket'];
