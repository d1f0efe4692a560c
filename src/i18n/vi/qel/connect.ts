import type { LanguageTables } from '../../languageTables';

export const connect = {
  title: 'Kết nối ví của bạn',
  subtitle:
    'Hãy giao dịch bằng tài khoản Hyperliquid bạn đã có. Ứng dụng ví giữ khóa; Vorlo chỉ yêu cầu ví ký.',
  approveIn: 'Hãy phê duyệt kết nối trong {{wallet}}, rồi ký tin nhắn đăng nhập.',
  approveAgainIn: 'Hãy phê duyệt kết nối trong {{wallet}}.',
  cancelled: '{{wallet}} không phê duyệt kết nối.',
  noAccount: 'Ví không trả về tài khoản nào.',
  footnote:
    'Chỉ tài khoản Hyperliquid tiêu chuẩn. Không thể kết nối tài khoản đa chữ ký, tài khoản phụ và vault.',
} satisfies LanguageTables['qel']['connect'];
