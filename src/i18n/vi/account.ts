import type { LanguageTables } from '../languageTables';

export const account = {
  feeRate: {
    title: 'Mức phí',
    discountApplied: 'Giảm 10% nhờ mã giới thiệu',
    segFutures: 'Perps',
    row: 'Phí',
    taker: 'Taker',
    maker: 'Maker',
    segSpot: 'Spot',
  },
  profileEdit: {
    handleTitle: 'Sửa handle',
    checking: 'Đang kiểm tra…',
    handleHint: '6–20 chữ cái, số hoặc dấu gạch dưới',
    handleError: 'Không thể cập nhật handle của bạn.',
    cooldown: 'Bạn có thể đổi tên người dùng sau {{count}} ngày nữa.',
    save: 'Lưu',
    available: 'Có thể dùng',
  },
  signOutError: 'Đăng xuất gặp lỗi, nhưng phiên trên thiết bị này đã được xóa.',
  security: {
    passkey: 'Passkey',
  },
  wallet: {
    export: 'Xuất ví',
    connected: 'Ví đã kết nối',
    app: 'Ứng dụng ví',
    reconnect: 'Kết nối lại ví',
    reconnectHint: 'Hãy chọn ứng dụng ví đang giữ {{addr}}.',
    disconnectNote:
      'Ngắt kết nối chỉ kết thúc phiên của ví. Bạn vẫn đăng nhập; khi rút hoặc chuyển tiền, bạn sẽ được yêu cầu kết nối lại.',
    notConnected: 'Chưa kết nối',
    address: 'Địa chỉ',
    disconnect: 'Ngắt kết nối',
  },
  exportWallet: {
    title: 'Xuất ví',
    warning:
      'Ai có khóa là người kiểm soát tiền. Đừng bao giờ chia sẻ khóa, dán vào trang web hay tin nhắn, hoặc chụp màn hình. Vorlo sẽ không bao giờ hỏi khóa của bạn.',
    how: 'Cách thực hiện',
    step1:
      'Trang xuất ví mở trong trình duyệt của bạn. Hãy đăng nhập bằng email hoặc tài khoản Google bạn dùng ở đây.',
    step2: 'Nếu bạn đã thêm passkey, hãy xác nhận bằng passkey đó.',
    open: 'Mở trang xuất ví',
  },
  deleteAccount: {
    title: 'Xóa tài khoản',
    body: 'Thao tác này xóa vĩnh viễn tài khoản Vorlo và dữ liệu hồ sơ của bạn. Bản ghi giao dịch ẩn danh được giữ cho mục đích kế toán; lịch sử on-chain của bạn vẫn ở Hyperliquid.',
    requirements: 'Trước khi xóa tài khoản:',
    reqWithdraw: 'Rút toàn bộ số dư',
    reqPositions: 'Đóng tất cả vị thế',
    reqOrders: 'Hủy tất cả lệnh mở',
    cta: 'Xóa tài khoản',
    confirmTitle: 'Xóa tài khoản?',
    confirmBody: 'Không thể hoàn tác. Tài khoản của bạn sẽ bị xóa vĩnh viễn.',
    confirmCta: 'Xóa',
    blockedBalance: 'Hãy rút số dư trước.',
    blockedPositions: 'Hãy đóng các vị thế trước.',
    blockedOrders: 'Hãy hủy các lệnh mở trước.',
    blockedRails: 'Một khoản nạp hoặc rút vẫn đang xử lý. Hãy thử lại khi hoàn tất.',
    error: 'Không thể xóa tài khoản của bạn. Vui lòng thử lại.',
    unconfirmed:
      'Không nhận được phản hồi: tài khoản của bạn có thể đã bị xóa. Hãy thử lại để biết.',
    success: 'Tài khoản của bạn đã bị xóa.',
    blockedRewards: 'Hãy nhận phần thưởng giới thiệu trước.',
    row: 'Xóa tài khoản',
    cancel: 'Hủy',
  },
  profile: {
    handle: 'Handle',
  },
  about: {
    version: 'Phiên bản',
  },
} satisfies LanguageTables['account'];
