import type { LanguageTables } from '../../languageTables';

export const orderType = {
  limitIntro:
    'Order limit membeli atau menjual di harga yang Anda atur atau lebih baik. Order ini mungkin tidak pernah dieksekusi.',
  illustrationTitle: 'Ilustrasi',
  limitBuyIllustrationLabel: 'Ilustrasi order limit (Beli)',
  limitSellIllustrationLabel: 'Ilustrasi order limit (Jual)',
  legendLimitPrice: 'B/C-Harga Limit',
  limitBuyText:
    'Order dieksekusi saat harga saat ini (A) turun ke harga limit (C) atau di bawahnya. Limit beli di atau di atas harga saat ini langsung terisi, jadi limit beli yang menunggu berada di bawah harga saat ini.',
  exampleLabel: 'Contoh:',
  limitBuyExample1:
    '1) Harga saat ini 2.400(A). Limit beli di 1.500(C) baru terisi saat harga turun ke <b>1.500(C) atau di bawahnya</b>.',
  limitBuyExample2:
    '2) Harga saat ini 2.400(A). Limit beli di <b>3.000(B)</b> berada di atas harga saat ini, jadi langsung terisi di sekitar 2.400.',
  limitSellText:
    'Order dieksekusi saat harga saat ini (A) naik ke harga limit (B) atau di atasnya. Limit jual di atau di bawah harga saat ini bisa langsung terisi, jadi limit jual yang menunggu berada di atas harga saat ini.',
  limitSellExample1:
    '1) Harga saat ini 2.400 (A). Limit jual di 3.000 (B) baru terisi saat harga naik ke <b>3.000 (B) atau di atasnya</b>.',
  limitSellExample2:
    '2) Harga saat ini 2.400 (A). Limit jual di <b>1.500 (C)</b> berada di bawah harga saat ini, jadi langsung terisi di sekitar 2.400.',
  marketIntro: 'Order market langsung dicocokkan dengan harga pasar terbaik yang tersedia.',
  marketIllustrationLabel: 'Ilustrasi order market',
  marketText:
    'Harga saat ini 2.400 (A). Order market langsung terisi terhadap sisi lain order book, di <b>harga lawan</b>, jadi harga rata-ratanya sedikit di atas atau di bawah 2.400 (A).',
  marketNoteText:
    'Rata-rata, pembelian bisa terisi sedikit di atas harga saat ini dan penjualan sedikit di bawahnya.',
  conditionalIntro:
    'Order bersyarat aktif saat harga pemicu tercapai. Gunakan untuk mengambil untung atau menghentikan kerugian. Margin Anda tidak diperiksa saat Anda menempatkannya. Saat terpicu, sistem menolaknya jika margin tidak cukup atau batas posisi terlampaui.',
  conditionalLists: 'Order bersyarat ada di bawah Bersyarat sampai terpicu, lalu di bawah Dasar.',
  limitIllustrationTitle: 'Ilustrasi Limit Bersyarat',
  marketIllustrationTitle: 'Ilustrasi Market Bersyarat',
  legendCurrent: 'A-Harga Saat Ini',
  legendStop: 'B/C-Harga Stop',
  legendLimit: 'B1/B2/C1/C2-Harga Limit',
  limitIllustrationText:
    'Harga saat ini 2.400 (A). Harga stop bisa di atasnya di 3.000 (B) atau di bawahnya di 1.500 (C). Saat harga mencapai harga stop, order limit aktif.',
  noteLabel: 'Catatan:',
  limitNote1:
    '1) Untuk beli maupun jual, harga limit bisa di bawah atau di atas harga stop: <a>harga stop B</a> bisa dipasangkan dengan <b>harga limit B1</b> yang lebih rendah atau <b>harga limit B2</b> yang lebih tinggi.',
  limitNote2:
    '2) Order limit belum ada sampai harga stop memicunya, meskipun harga limit tercapai lebih dulu.',
  limitNote3:
    '3) Mencapai harga stop hanya mengirim order limit, yang lalu mengikuti aturannya sendiri. Itu tidak berarti terisi.',
  limitNote4: '4) Harga Stop adalah Harga Mark.',
  marketIllustrationText:
    'Harga saat ini 2.400 (A). Harga stop bisa di atasnya di 3.000 (B) atau di bawahnya di 1.500 (C). Saat harga mencapai harga stop, order market aktif.',
  marketNote: 'Harga Stop adalah Harga Mark.',
  twapIntro:
    'Harga rata-rata tertimbang waktu (TWAP) adalah harga rata-rata selama suatu periode. Order TWAP menyebar trading Anda sepanjang periode yang Anda pilih, agar harga rata-ratanya mengikuti rata-rata periode itu.',
  twapTotalSize:
    'Total ukuran adalah yang Anda beli atau jual. Total ukuran minimum 100 USDC. TWAP berhenti setelah semua ordernya ditempatkan.',
  twapTotalTime: 'Total waktu adalah lama TWAP berjalan, dari 5 menit sampai 7 hari.',
  twapCostNote:
    'Biaya adalah margin untuk seluruh ukuran pada leverage Anda saat ini. Margin diambil sedikit demi sedikit saat setiap order ditempatkan.',
  twapWhenTitle: 'Kapan waktu terbaik memakai TWAP?',
  twapWhenIntro: 'TWAP disukai karena memberi harga eksekusi lebih baik dalam situasi berikut:',
  twapWhenBullet1: ' · Ukuran order lebih besar dari likuiditas yang tersedia di order book.',
  twapWhenBullet2:
    ' · Diperkirakan ada periode volatilitas tinggi tanpa tren naik atau turun yang jelas.',
  twapIllustrationLabel: 'Ilustrasi TWAP',
  twapIllustrationCaption: 'Order ditempatkan secara berkala',
  twapOrderN: 'Order {{n}}',
  scaledIntro:
    'Order bertingkat menempatkan beberapa order limit di sepanjang rentang harga. Jumlah Anda dipecah menjadi sub-order yang ditempatkan satu per satu, agar pasar lebih sedikit bergerak.',
  scaledFlat: 'Rata',
  scaledAscending: 'Menaik',
  scaledDescending: 'Menurun',
  scaledRandom: 'Acak',
  scaledIllustrationLabel: 'Ilustrasi order bertingkat ({{name}})',
  scaledAxisSize: 'Ukuran Order',
  scaledAxisPrice: 'Harga',
  scaledFirstOrder: 'Order ke-1',
  scaledLastOrder: 'Order terakhir',
  scaledLastOrderFlat: 'order terakhir',
  scaledFlatText:
    'Rata: setiap order mendapat ukuran yang sama. Cocok untuk harga yang Anda perkirakan tetap dalam rentang.',
  scaledAscendingText:
    'Menaik: ukuran membesar saat harga naik. Order terakhir punya harga tertinggi dan ukuran terbesar. Sering dipakai untuk menyebar penjualan dan menaikkan harga rata-ratanya.',
  scaledDescendingText:
    'Menurun: ukuran membesar saat harga turun. Order terakhir punya harga terendah dan ukuran terbesar. Sering dipakai untuk menyebar pembelian dan menurunkan harga rata-ratanya.',
  scaledRandomText: 'Acak: ukuran diundi dalam variasi yang Anda masukkan, hingga 10%.',
  sideBuy: 'Beli',
  sideSell: 'Jual',
} satisfies LanguageTables['qel']['orderType'];
