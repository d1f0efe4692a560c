import type { LanguageTables } from '../../languageTables';

export const passkey = {
  offerTitle: 'Bảo vệ tài khoản của bạn',
  offerBody:
    'Hãy thêm passkey làm lớp xác thực thứ hai: rút tiền và chuyển ra ngoài sẽ cần passkey, với Face ID hoặc vân tay.',
  add: 'Thêm passkey',
  adding: 'Đang thêm…',
  addFailed:
    'Không thể thêm passkey. Không có gì thay đổi — hãy thử lại, hoặc để sau trong Tài khoản › Bảo mật.',
  added: 'Đã thêm passkey',
  removed: 'Đã xóa passkey',
  removing: 'Đang xóa…',
  title: 'Xác thực hai lớp: passkey',
  stateNone: 'Chưa thiết lập',
  remove: 'Xóa passkey',
  removeConfirmTitle: 'Xóa passkey này?',
  removeConfirmBody:
    'Rút tiền và chuyển ra ngoài sẽ dùng Face ID hoặc mật mã của thiết bị thay thế.',
  unavailable: 'Thiết bị này không dùng được passkey.',
  changeFailed: 'Không thể cập nhật passkey của bạn. Không có gì thay đổi.',
  removeWithoutTitle: 'Không có passkey',
  removeWithoutBody: 'Xóa khi không có passkey? Việc rút tiền sẽ tạm dừng 24 giờ.',
  removeWithoutConfirm: 'Xóa và tạm dừng rút tiền',
  holdNotRecorded:
    'Không thể ghi nhận việc tạm dừng rút tiền nên passkey của bạn được giữ lại. Hãy thử lại.',
  notNow: 'Để sau',
  stateAdded: 'Đã thêm',
  cancel: 'Hủy',
} satisfies LanguageTables['qel']['passkey'];
