import type { LanguageTables } from '../../languageTables';

export const approval = {
  title: 'Cho phép giao dịch',
  body: 'Hai chữ ký một lần trong {{wallet}} cho phép Vorlo giao dịch trên tài khoản này. Không có gì ở đây có thể rút tiền.',
  agentLine: 'Khóa giao dịch cho thiết bị này — chỉ để giao dịch, không thể chuyển tiền ra ngoài.',
  feeLine: 'Mức trần phí builder của Vorlo, tối đa {{pct}}% mỗi giao dịch.',
  cta: 'Phê duyệt trong {{wallet}}',
  working: 'Đang chờ {{wallet}}…',
  pending: 'Chưa được phê duyệt — hãy kiểm tra ứng dụng ví rồi thử lại.',
  noSession: 'Hãy kết nối lại ví trước.',
  feeNotApproved:
    'Khóa giao dịch đã được phê duyệt, nhưng việc phê duyệt phí chưa hoàn tất. Hãy chạm lại để ký.',
  yourWallet: 'ví của bạn',
} satisfies LanguageTables['qel']['approval'];
