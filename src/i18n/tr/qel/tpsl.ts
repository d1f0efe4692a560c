import type { LanguageTables } from '../../languageTables';

export const tpsl = {
  arming: 'Kuruluyor…',
  beyondLiqBody:
    'Bu zarar durdur emri tahmini likidasyon fiyatında veya ötesinde — hiç gerçekleşmeyebilir. Yine de kurulsun mu?',
  confirmRemoveSl:
    'Zarar durdur silindi — onaylarsan bu pozisyonda kurulu zarar durdur emri kaldırılır.',
  confirmRemoveTp: 'Kâr al silindi — onaylarsan bu pozisyonda kurulu kâr al emri kaldırılır.',
  entryPriceUsdc: 'Giriş Fiyatı (USDC)',
  estLiqPriceUsdc: 'Tah. Likidasyon Fiyatı (USDC)',
  failed: 'TP/SL ayarlanamadı.',
  noLongerArmed: 'Bu pozisyonun {{px}} fiyatındaki emri artık yok: {{stop}}.',
  neverFilled:
    "{{coin}} pozisyonunuz hâlâ açık, {{px}} fiyatındaki emri ise artık yok: {{stop}}. Emir tetiklendi, ancak tamamı gerçekleşmedi — pozisyonu kapatın veya TP/SL'den yeniden ayarlayın.",
  neverReplaced:
    "{{coin}} pozisyonunuzun {{px}} fiyatındaki emri yok: {{stop}}. Yerine başkası kurulmadı — TP/SL'den yeniden ayarlayın.",
  markPriceUsdc: 'İşaret Fiyatı (USDC)',
  pnl: 'PnL',
  removeTpsl: "TP/SL'yi kaldır",
  removing: 'Kaldırılıyor…',
  slNearLiqWarning:
    'Hızlı değişen bir piyasada, likidasyon fiyatına yakın bir zarar durdur tetikleme fiyatı emrin gerçekleşmemesine yol açabilir.',
  slTrigger: 'SL Tetikleme',
  title: 'TP/SL',
  tpTrigger: 'TP Tetikleme',
  triggerShouldBeHigher: 'Tetikleme fiyatı işaret fiyatından yüksek olmalıdır.',
  triggerShouldBeLower: 'Tetikleme fiyatı işaret fiyatından düşük olmalıdır.',
  unmanagedTriggers:
    "Bu pozisyonda, bu düzenleyicinin gösteremediği kurulu tetikleme emirleri var. Burada TP/SL düzenlemeden önce onları Açık Emirler'den yönetin.",
  invalidPrice: 'Geçerli bir tetikleme fiyatı girin.',
  invalidPnl: 'Geçerli bir PnL tutarı girin.',
  pnlUnitTitle: 'PnL Birimi',
  pnlUnitUsdc: 'USDC',
  pnlUnitPct: '%',
  positionPreviewTp:
    '<b>İşaret Fiyatı</b> {{px}} seviyesine ulaştığında, bu pozisyonu{{share}} kapatmak için Take Profit Market emri tetiklenir. Tahmini PNL: {{pnl}} USDC.',
  positionPreviewSl:
    '<b>İşaret Fiyatı</b> {{px}} seviyesine ulaştığında, bu pozisyonu{{share}} kapatmak için Stop Market emri tetiklenir. Tahmini PNL: {{pnl}} USDC.',
  previewTpLimit:
    '<b>İşaret Fiyatı</b> {{px}} seviyesine ulaştığında, bu pozisyonu{{share}} kapatmak için {{px}} fiyatlı Take Profit Limit emri tetiklenir. Tahmini PNL: {{pnl}} USDC.',
  previewSlLimit:
    '<b>İşaret Fiyatı</b> {{px}} seviyesine ulaştığında, bu pozisyonu{{share}} kapatmak için {{px}} fiyatlı Stop Limit emri tetiklenir. Tahmini PNL: {{pnl}} USDC.',
  amount: 'Miktar',
  armAnyway: 'Yine de kur',
  limitOrder: 'Limit Emri',
  long: 'Long',
  mark: 'Mark',
  perp: 'Perp',
  positionAmount: 'Pozisyon Miktarı',
  short: 'Short',
  stopLoss: 'Zarar Durdur',
  symbol: 'Sembol',
  takeProfit: 'Kâr Al',
} satisfies LanguageTables['qel']['tpsl'];
