import type { LanguageTables } from '../../languageTables';

export const whatsNew = {
  title: 'Có gì mới',
  updateReadyTitle: 'Bản cập nhật đã sẵn sàng',
  restartBusy: 'Hãy hoàn tất thao tác đang chạy trước, rồi khởi động lại.',
  restartFailed:
    'Không thể khởi động lại — bản cập nhật sẽ được áp dụng khi bạn mở ứng dụng lần sau.',
  releases: {
    b53: {
      title: 'Bản dựng 53',
      items: [
        'Lệnh giới hạn có thể lấy giá mua hoặc giá bán tốt nhất với BBO.',
        'Tổng quan tài khoản nằm phía trên các vị thế.',
        'Đóng tất cả vị thế theo PnL, với một mục tiêu cho cả tài khoản.',
        'Màn hình rút tiền có giao diện mới và sổ địa chỉ.',
        'Các niêm yết mới có biểu đồ, và thông báo sẽ cho bạn biết.',
        'Biểu mẫu đặt lệnh giải thích các tùy chọn.',
      ],
    },
    b54: {
      title: 'Bản dựng 54',
      items: [
        'Lệnh có điều kiện có thể mở vị thế khi giá Mark đạt mức giá của bạn.',
        'Đặt khối lượng lệnh theo khối lượng hoặc theo ký quỹ ban đầu.',
        'Thị trường có thêm tab Ngoại hối.',
        'Biểu đồ rộng hơn và hiển thị lịch sử xa hơn.',
        'Thanh phía trên biểu đồ gọn hơn.',
        'Có thể ẩn tổng quan tài khoản.',
        'Lệnh và lệnh đóng được lưu trên điện thoại. Nếu mất phản hồi, chúng được kiểm tra và thử lại.',
      ],
    },
    b55: {
      title: 'Bản dựng 55',
      items: [
        'Lệnh giới hạn và lệnh thị trường được giải thích bằng hình minh họa.',
        'Kéo biểu đồ qua khỏi thanh đầu tiên.',
        'Biểu đồ không còn che danh sách vị thế.',
        'Chạm vào tên vị thế để mở trang giao dịch của nó.',
      ],
    },
    b56: {
      title: 'Bản dựng 56',
      items: ['Thị trường không có trong ứng dụng sẽ báo rõ, và thông báo niêm yết mở Thị trường.'],
    },
    b57: {
      title: 'Bản dựng 57',
      items: [
        'Phần giải thích giữ nguyên chiều cao giữa các tab.',
        'Nút Mid không còn che giá giới hạn.',
      ],
    },
    b58: {
      title: 'Bản dựng 58',
      items: ['Phần giải thích lại hiển thị đúng bố cục.'],
    },
    b59: {
      title: 'Bản dựng 59',
      items: ['Vuốt xuống ở bất kỳ đâu trên bảng để đóng.'],
    },
    b60: {
      title: 'Bản dựng 60',
      items: [
        'Giao dịch Spot đã mở ở bản beta.',
        'Phí, tài sản và hoạt động ví Spot hiển thị trong các màn hình bạn đang dùng.',
      ],
    },
    b61: {
      title: 'Bản dựng 61',
      items: ['Chụm hai ngón để phóng to biểu đồ nến.', 'Số liệu thị trường không còn bị cắt.'],
    },
  },
  gotIt: 'Đã hiểu',
  restartNow: 'Khởi động lại ngay',
  later: 'Để sau',
} satisfies LanguageTables['qel']['whatsNew'];
