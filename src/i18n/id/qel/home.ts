import type { LanguageTables } from '../../languageTables';

export const home = {
  estTotalValueUsdc: 'Est. Nilai Total (USDC)',
  noFavoritesYet: 'Belum ada favorit — buka pasar dan ketuk ☆ untuk menambahkannya.',
  promoInviteFriends: 'Undang teman — dapatkan bagian dari biaya trading mereka',
  todaysPnlHidden: 'PNL Hari Ini ******',
  todaysPnlValue: 'PNL Hari Ini {{value}} USDC ({{pct}})',
  promoEnterCode: 'Punya kode referral? Dapatkan diskon biaya 10%',
  depositArriving: '{{amount}} USDC sedang tiba',
  depositBelowMinimum:
    '{{amount}} USDC diterima · {{missing}} lagi untuk mencapai minimum {{min}} USDC',
  addFunds: 'Tambah Dana',
  join: 'Gabung',
  searchCoinPair: 'Cari pasangan koin',
  tabAssets: 'Aset',
  tabFavorites: 'Favorit',
  tabFunding: 'Funding',
  tabGainers: 'Gainers',
  tabHome: 'Beranda',
  tabHot: 'Populer',
  tabLosers: 'Losers',
  tabMarkets: 'Pasar',
  tabOpenInterest: 'Open Interest',
  tabStocks: 'Saham',
  tabTrade: 'Trading',
  viewMore: 'Lihat Lainnya',
  enter: 'Masukkan',
} satisfies LanguageTables['qel']['home'];
