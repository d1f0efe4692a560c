import type { LanguageTables } from '../../languageTables';

export const tpsl = {
  arming: 'Memasang…',
  beyondLiqBody:
    'Stop loss ini berada di atau melewati estimasi harga likuidasi — mungkin tidak akan pernah dieksekusi. Tetap pasang?',
  confirmRemoveSl:
    'Stop Loss dikosongkan — konfirmasi akan menghapus pemicu stop loss yang terpasang pada posisi ini.',
  confirmRemoveTp:
    'Take Profit dikosongkan — konfirmasi akan menghapus pemicu take profit yang terpasang pada posisi ini.',
  entryPriceUsdc: 'Harga Masuk (USDC)',
  estLiqPriceUsdc: 'Est. Harga Likuidasi (USDC)',
  failed: 'Gagal memasang TP/SL.',
  noLongerArmed: 'Posisi ini tidak lagi memiliki {{stop}} di {{px}}.',
  neverFilled:
    'Posisi {{coin}} Anda masih terbuka, tanpa {{stop}} di {{px}}. Order itu terpicu, tetapi tidak terisi seluruhnya — tutup posisi, atau atur lagi di TP/SL.',
  neverReplaced:
    'Posisi {{coin}} Anda tidak memiliki {{stop}} di {{px}}. Tidak ada yang menggantikannya — atur lagi di TP/SL.',
  markPriceUsdc: 'Harga Mark (USDC)',
  pnl: 'PnL',
  removeTpsl: 'Hapus TP/SL',
  removing: 'Menghapus…',
  slNearLiqWarning:
    'Di pasar yang berubah cepat, harga pemicu stop loss yang dekat dengan harga likuidasi bisa membuat order gagal dieksekusi.',
  slTrigger: 'Pemicu SL',
  title: 'TP/SL',
  tpTrigger: 'Pemicu TP',
  triggerShouldBeHigher: 'Harga Pemicu harus lebih tinggi dari Harga Mark.',
  triggerShouldBeLower: 'Harga Pemicu harus lebih rendah dari Harga Mark.',
  unmanagedTriggers:
    'Posisi ini memiliki order pemicu terpasang yang tidak dapat ditampilkan editor ini. Kelola dari Order Terbuka sebelum mengedit TP/SL di sini.',
  invalidPrice: 'Masukkan harga pemicu yang valid.',
  invalidPnl: 'Masukkan jumlah PnL yang valid.',
  pnlUnitTitle: 'Satuan PnL',
  pnlUnitUsdc: 'USDC',
  pnlUnitPct: '%',
  positionPreviewTp:
    'Saat <b>Harga Mark</b> mencapai {{px}}, order Take Profit Market akan terpicu untuk menutup posisi ini{{share}}. Estimasi PNL {{pnl}} USDC.',
  positionPreviewSl:
    'Saat <b>Harga Mark</b> mencapai {{px}}, order Stop Market akan terpicu untuk menutup posisi ini{{share}}. Estimasi PNL {{pnl}} USDC.',
  previewTpLimit:
    'Saat <b>Harga Mark</b> mencapai {{px}}, order Take Profit Limit di {{px}} akan terpicu untuk menutup posisi ini{{share}}. Estimasi PNL {{pnl}} USDC.',
  previewSlLimit:
    'Saat <b>Harga Mark</b> mencapai {{px}}, order Stop Limit di {{px}} akan terpicu untuk menutup posisi ini{{share}}. Estimasi PNL {{pnl}} USDC.',
  amount: 'Jumlah',
  armAnyway: 'Tetap pasang',
  limitOrder: 'Order Limit',
  long: 'Long',
  mark: 'Mark',
  perp: 'Perp',
  positionAmount: 'Jumlah Posisi',
  short: 'Short',
  stopLoss: 'Stop Loss',
  symbol: 'Simbol',
  takeProfit: 'Take Profit',
} satisfies LanguageTables['qel']['tpsl'];
