import type { LanguageTables } from '../../languageTables';

export const home = {
  estTotalValueUsdc: 'Tổng giá trị ước tính (USDC)',
  noFavoritesYet: 'Chưa có mục yêu thích — hãy mở một thị trường và chạm ☆ để thêm.',
  promoInviteFriends: 'Mời bạn bè — nhận một phần phí giao dịch của họ',
  todaysPnlHidden: 'PNL hôm nay ******',
  todaysPnlValue: 'PNL hôm nay {{value}} USDC ({{pct}})',
  promoEnterCode: 'Bạn có mã giới thiệu? Được giảm 10% phí',
  depositArriving: '{{amount}} USDC đang đến',
  depositBelowMinimum:
    'Đã nhận {{amount}} USDC · cần thêm {{missing}} để đạt mức tối thiểu {{min}} USDC',
  addFunds: 'Nạp tiền',
  join: 'Tham gia',
  searchCoinPair: 'Tìm cặp coin',
  tabAssets: 'Tài sản',
  tabFavorites: 'Yêu thích',
  tabFunding: 'Funding',
  tabGainers: 'Tăng mạnh',
  tabHome: 'Trang chủ',
  tabHot: 'Hot',
  tabLosers: 'Giảm mạnh',
  tabMarkets: 'Thị trường',
  tabOpenInterest: 'Hợp đồng mở',
  tabStocks: 'Cổ phiếu',
  tabTrade: 'Giao dịch',
  viewMore: 'Xem thêm',
  enter: 'Nhập',
} satisfies LanguageTables['qel']['home'];
