import type { LanguageTables } from '../../languageTables';

export const orderType = {
  limitIntro:
    'Lệnh giới hạn mua hoặc bán ở mức giá bạn đặt hoặc tốt hơn. Lệnh có thể không bao giờ khớp.',
  illustrationTitle: 'Minh họa',
  limitBuyIllustrationLabel: 'Minh họa lệnh giới hạn (Mua)',
  limitSellIllustrationLabel: 'Minh họa lệnh giới hạn (Bán)',
  legendLimitPrice: 'B/C-Giá giới hạn',
  limitBuyText:
    'Lệnh khớp khi giá hiện tại (A) giảm xuống giá giới hạn (C) hoặc thấp hơn. Lệnh mua giới hạn bằng hoặc cao hơn giá hiện tại sẽ khớp ngay, nên lệnh mua giới hạn đang chờ luôn nằm dưới giá hiện tại.',
  exampleLabel: 'Ví dụ:',
  limitBuyExample1:
    '1) Giá hiện tại là 2.400(A). Lệnh mua giới hạn ở 1.500(C) chỉ khớp khi giá giảm xuống <b>1.500(C) hoặc thấp hơn</b>.',
  limitBuyExample2:
    '2) Giá hiện tại là 2.400(A). Lệnh mua giới hạn ở <b>3.000(B)</b> cao hơn giá hiện tại nên khớp ngay quanh 2.400.',
  limitSellText:
    'Lệnh khớp khi giá hiện tại (A) tăng lên giá giới hạn (B) hoặc cao hơn. Lệnh bán giới hạn bằng hoặc thấp hơn giá hiện tại có thể khớp ngay, nên lệnh bán giới hạn đang chờ luôn nằm trên giá hiện tại.',
  limitSellExample1:
    '1) Giá hiện tại là 2.400 (A). Lệnh bán giới hạn ở 3.000 (B) chỉ khớp khi giá tăng lên <b>3.000 (B) hoặc cao hơn</b>.',
  limitSellExample2:
    '2) Giá hiện tại là 2.400 (A). Lệnh bán giới hạn ở <b>1.500 (C)</b> thấp hơn giá hiện tại nên khớp ngay quanh 2.400.',
  marketIntro: 'Lệnh thị trường khớp ngay ở giá thị trường tốt nhất hiện có.',
  marketIllustrationLabel: 'Minh họa lệnh thị trường',
  marketText:
    'Giá hiện tại là 2.400 (A). Lệnh thị trường khớp ngay với phía bên kia sổ lệnh, ở <b>giá đối ứng</b>, nên giá trung bình sẽ cao hơn hoặc thấp hơn 2.400 (A) một chút.',
  marketNoteText:
    'Trung bình, lệnh mua có thể khớp cao hơn giá hiện tại một chút và lệnh bán thấp hơn một chút.',
  conditionalIntro:
    'Lệnh có điều kiện được kích hoạt khi đạt giá kích hoạt. Hãy dùng để chốt lời hoặc chặn lỗ. Ký quỹ của bạn không được kiểm tra khi đặt lệnh. Khi kích hoạt, hệ thống từ chối lệnh nếu không đủ ký quỹ hoặc vượt giới hạn vị thế.',
  conditionalLists:
    'Lệnh có điều kiện nằm trong mục Có điều kiện cho đến khi kích hoạt, sau đó nằm trong mục Cơ bản.',
  limitIllustrationTitle: 'Minh họa lệnh giới hạn có điều kiện',
  marketIllustrationTitle: 'Minh họa lệnh thị trường có điều kiện',
  legendCurrent: 'A-Giá hiện tại',
  legendStop: 'B/C-Giá dừng',
  legendLimit: 'B1/B2/C1/C2-Giá giới hạn',
  limitIllustrationText:
    'Giá hiện tại là 2.400 (A). Giá dừng có thể cao hơn ở 3.000 (B) hoặc thấp hơn ở 1.500 (C). Khi giá đạt giá dừng, lệnh giới hạn được kích hoạt.',
  noteLabel: 'Lưu ý:',
  limitNote1:
    '1) Với cả mua và bán, giá giới hạn có thể thấp hơn hoặc cao hơn giá dừng: <a>giá dừng B</a> có thể đi với <b>giá giới hạn B1</b> thấp hơn hoặc <b>giá giới hạn B2</b> cao hơn.',
  limitNote2:
    '2) Lệnh giới hạn chưa tồn tại cho đến khi giá dừng kích hoạt, kể cả khi đạt giá giới hạn trước.',
  limitNote3:
    '3) Đạt giá dừng chỉ gửi lệnh giới hạn đi, sau đó lệnh theo quy tắc riêng của nó. Điều này không có nghĩa là đã khớp.',
  limitNote4: '4) Giá dừng tính theo giá đánh dấu.',
  marketIllustrationText:
    'Giá hiện tại là 2.400 (A). Giá dừng có thể cao hơn ở 3.000 (B) hoặc thấp hơn ở 1.500 (C). Khi giá đạt giá dừng, một lệnh thị trường được kích hoạt.',
  marketNote: 'Giá dừng tính theo giá đánh dấu.',
  twapIntro:
    'Giá trung bình theo thời gian (TWAP) là giá trung bình trong một khoảng thời gian. Lệnh TWAP trải giao dịch của bạn trong khoảng đã chọn để giá trung bình bám theo mức trung bình của khoảng đó.',
  twapTotalSize:
    'Tổng khối lượng là lượng bạn mua hoặc bán. Tổng khối lượng tối thiểu là 100 USDC. TWAP dừng khi đã đặt hết các lệnh.',
  twapTotalTime: 'Tổng thời gian là thời gian TWAP chạy, từ 5 phút đến 7 ngày.',
  twapCostNote:
    'Chi phí là ký quỹ cho toàn bộ khối lượng với đòn bẩy hiện tại của bạn. Khoản này được dùng dần theo từng lệnh được đặt.',
  twapWhenTitle: 'Khi nào nên dùng TWAP?',
  twapWhenIntro: 'TWAP thường cho giá khớp tốt hơn trong các trường hợp sau:',
  twapWhenBullet1: ' · Khối lượng lệnh lớn hơn thanh khoản hiện có trên sổ lệnh.',
  twapWhenBullet2:
    ' · Dự đoán giai đoạn biến động mạnh mà không có xu hướng tăng hay giảm rõ ràng.',
  twapIllustrationLabel: 'Minh họa TWAP',
  twapIllustrationCaption: 'Các lệnh được đặt đều đặn',
  twapOrderN: 'Lệnh {{n}}',
  scaledIntro:
    'Lệnh phân tầng đặt nhiều lệnh giới hạn trải trên một khoảng giá. Lệnh chia số lượng của bạn thành các lệnh con, đặt lần lượt, để ít tác động đến thị trường hơn.',
  scaledFlat: 'Đều',
  scaledAscending: 'Tăng dần',
  scaledDescending: 'Giảm dần',
  scaledRandom: 'Ngẫu nhiên',
  scaledIllustrationLabel: 'Minh họa lệnh phân tầng ({{name}})',
  scaledAxisSize: 'Khối lượng',
  scaledAxisPrice: 'Giá',
  scaledFirstOrder: 'Lệnh đầu',
  scaledLastOrder: 'Lệnh cuối',
  scaledLastOrderFlat: 'lệnh cuối',
  scaledFlatText:
    'Đều: mọi lệnh có cùng khối lượng. Phù hợp khi bạn kỳ vọng giá nằm trong khoảng đó.',
  scaledAscendingText:
    'Tăng dần: khối lượng tăng khi giá tăng. Lệnh cuối có giá cao nhất và khối lượng lớn nhất. Thường dùng để trải lệnh bán và nâng giá bán trung bình.',
  scaledDescendingText:
    'Giảm dần: khối lượng tăng khi giá giảm. Lệnh cuối có giá thấp nhất và khối lượng lớn nhất. Thường dùng để trải lệnh mua và hạ giá mua trung bình.',
  scaledRandomText:
    'Ngẫu nhiên: khối lượng được chọn ngẫu nhiên trong biên độ bạn nhập, tối đa 10%.',
  sideBuy: 'Mua',
  sideSell: 'Bán',
} satisfies LanguageTables['qel']['orderType'];
