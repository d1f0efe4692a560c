import type { LanguageTables } from '../../languageTables';

export const home = {
  estTotalValueUsdc: 'Tah. Toplam Değer (USDC)',
  noFavoritesYet: "Henüz favori yok — bir piyasa aç ve eklemek için ☆'ye dokun.",
  promoInviteFriends: 'Arkadaşlarını davet et — işlem ücretlerinden pay kazan',
  todaysPnlHidden: 'Bugünkü PNL ******',
  todaysPnlValue: 'Bugünkü PNL {{value}} USDC ({{pct}})',
  promoEnterCode: 'Davet kodunuz var mı? Ücretlerde %10 indirim alın',
  depositArriving: '{{amount}} USDC geliyor',
  depositBelowMinimum:
    '{{amount}} USDC alındı · {{min}} USDC minimuma ulaşmak için {{missing}} daha gerekli',
  addFunds: 'Para Ekle',
  join: 'Katıl',
  searchCoinPair: 'Coin çifti ara',
  tabAssets: 'Varlıklar',
  tabFavorites: 'Favoriler',
  tabFunding: 'Fonlama',
  tabGainers: 'Yükselenler',
  tabHome: 'Ana Sayfa',
  tabHot: 'Popüler',
  tabLosers: 'Düşenler',
  tabMarkets: 'Piyasalar',
  tabOpenInterest: 'Açık Pozisyon',
  tabStocks: 'Hisseler',
  tabTrade: 'İşlem',
  viewMore: 'Daha Fazla',
  enter: 'Gir',
} satisfies LanguageTables['qel']['home'];
