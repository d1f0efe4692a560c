import type { LanguageTables } from '../../languageTables';

export const errors = {
  partlyFilledRestUnfilled:
    'Terisi sebagian: {{filled}} dari {{size}}. Sisanya tidak terisi. Periksa posisi Anda.',
  partlyFilledThenEnded:
    'Terisi sebagian: {{filled}} dari {{size}}. Sisanya tidak terisi ({{reason}}). Periksa posisi Anda.',
  enterAmount: 'Masukkan jumlah.',
  limitNeedsLive: 'Order limit sedang tidak tersedia.',
  conditionalNeedsLive: 'Order bersyarat sedang tidak tersedia.',
  tpslNeedsLive: 'TP/SL sedang tidak tersedia.',
  tpslOnReduceOnly: 'TP/SL tidak dapat dipasang pada order reduce-only.',
  priceMoved: 'Harga berubah — ketuk lagi.',
  noReferencePrice: 'Belum ada harga. Coba lagi.',
  markStale: 'Harganya sudah tidak terkini. Tidak ada yang dikirim — coba lagi.',
  enterTriggerPrice: 'Masukkan harga pemicu.',
  tpAboveEntryLong: 'Untuk Long, Take Profit harus di atas harga masuk.',
  slBelowEntryLong: 'Untuk Long, Stop Loss harus di bawah harga masuk.',
  tpBelowEntryShort: 'Untuk Short, Take Profit harus di bawah harga masuk.',
  slAboveEntryShort: 'Untuk Short, Stop Loss harus di atas harga masuk.',
  triggerAtMark: 'Harga pemicu {{px}} sama dengan harga saat ini — atur di atas atau di bawahnya.',
  priceOffTick: 'Harga {{px}} bukan kelipatan tick ({{tick}}).',
  twapTimeBand: 'Atur total waktu antara 5 menit dan 7 hari.',
  priorOrderFilled:
    'Order Anda sebelumnya sudah terisi. Tidak ada order baru yang ditempatkan — periksa Posisi sebelum membuat order lagi.',
  priorOrderResting:
    'Order Anda sebelumnya masih terbuka. Tidak ada order baru yang ditempatkan — periksa Order Terbuka sebelum membuat order lagi.',
  priorOrderFired:
    'Order Bersyarat Anda sebelumnya sudah terpicu. Tidak ada order baru yang ditempatkan — periksa Order Terbuka dan Posisi sebelum membuat order lagi.',
  priorOrderNotExecuted:
    'Order Anda sebelumnya tidak dieksekusi ({{reason}}) — ketuk lagi untuk menempatkan yang baru.',
  earlierOrderNotExecuted: 'Order Anda sebelumnya tidak dieksekusi ({{reason}}).',
  priorCloseFilled:
    'Penutupan Anda sebelumnya sudah terisi. Tidak ada yang baru ditempatkan — periksa Posisi sebelum menutup lebih banyak.',
  priorCloseResting:
    'Order penutupan Anda sebelumnya masih terbuka. Tidak ada yang baru ditempatkan — periksa Order Terbuka terlebih dahulu.',
  priorCloseFired:
    'Penutupan Anda sebelumnya sudah terpicu. Tidak ada yang baru ditempatkan — periksa Posisi terlebih dahulu.',
  priorCloseNotExecuted:
    'Penutupan Anda sebelumnya tidak dieksekusi ({{reason}}) — ketuk lagi untuk menutup.',
  earlierCloseNotExecuted:
    'Penutupan Anda sebelumnya tidak dieksekusi ({{reason}}). Periksa Posisi.',
  positionClosed: 'Posisi ini sudah ditutup.',
  accountModeReadFailed: 'Tidak dapat memeriksa akun Anda. Tidak ada yang dikirim — coba lagi.',
  balanceReadFailed: 'Tidak dapat memeriksa saldo Anda. Tidak ada yang dikirim — coba lagi.',
  signInToTradeMarket: 'Masuk dengan dompet untuk trading di pasar ini.',
  walletIsAgent:
    'Alamat ini adalah dompet API (agent), bukan akun Hyperliquid. Hubungkan akun pemiliknya.',
  walletIsVault: 'Alamat ini adalah vault. Hubungkan akun pemiliknya.',
  walletIsSubAccount: 'Alamat ini adalah sub-akun. Hubungkan akun utamanya.',
  walletRoleReadFailed: 'Tidak dapat memeriksa akun ini. Coba lagi.',
  walletReconnectMismatch: 'Dompet itu milik akun lain. Hubungkan {{wallet}}.',
  walletSignTimeout: 'Aplikasi dompet Anda tidak menjawab. Tidak ada yang dikirim — coba lagi.',
  walletSignCancelled: 'Dibatalkan di aplikasi dompet Anda. Tidak ada yang dikirim.',
  walletAccountMismatch:
    'Dompet yang terhubung bukan dompet akun ini — ganti akun di aplikasi dompet Anda lalu coba lagi.',
  walletSetupRetrying: 'Menyelesaikan penyiapan…',
  venueTimeout:
    'Permintaan ini mungkin sudah diterima bursa. Periksa order, posisi, dan saldo Anda sebelum mencoba lagi.',
  orderUnverified:
    'Order ini mungkin sudah diterima bursa. Periksa Posisi dan Order Terbuka sebelum mencoba lagi.',
  earlierUnverified:
    'Order sebelumnya mungkin sudah diterima bursa, jadi order ini tidak dikirim. Periksa Posisi dan Order Terbuka sebelum mencoba lagi.',
  spotPartlyFilled:
    'Terisi sebagian: {{filled}} dari {{size}}. Sisanya tidak terisi. Periksa Kepemilikan.',
  spotUnverified:
    'Order ini mungkin sudah diterima bursa. Periksa Kepemilikan dan Order Terbuka sebelum mencoba lagi.',
  earlierSpotUnverified:
    'Order sebelumnya mungkin sudah diterima bursa, jadi order ini tidak dikirim. Periksa Kepemilikan dan Order Terbuka sebelum mencoba lagi.',
  sessionChanged: 'Akun yang masuk berubah. Tidak ada yang dikirim — coba lagi.',
  buildCannotTrade:
    'Versi aplikasi ini tidak dapat digunakan untuk trading atau memindahkan dana. Tidak ada yang dikirim.',
  surfaceBusy: 'Tindakan lain masih dikirim — tunggu sebentar lalu coba lagi.',
  withdrawUnconfirmed:
    'Penarikan ini mungkin sudah diterima bursa. Ketuk Periksa status sebelum menarik lagi.',
  withdrawAmbiguous:
    'Penarikan ini mungkin sudah diterima bursa. Jangan kirim lagi — hubungi dukungan dengan jumlah dan alamatnya.',
  withdrawUnverified:
    'Penarikan sebelumnya mungkin sudah diterima bursa. Tidak ada yang baru dikirim — hubungi dukungan.',
  reasonWithFix: '{{reason}}. {{fix}}',
  fix: {
    margin: 'Kurangi ukuran atau tambah dana.',
    minValue: 'Tambah ukurannya.',
    reduceOnly: 'Matikan Reduce Only untuk membuka atau menambah posisi.',
    postOnly: 'Jauhkan harga dari pasar, atau gunakan order market.',
    ioc: 'Coba lagi, atau tempatkan order limit.',
    tick: 'Sesuaikan harga dengan tick.',
    lot: 'Sesuaikan ukuran dengan lot.',
    openInterest: 'Untuk saat ini hanya order yang mengurangi posisi yang diterima.',
    tooManyOrders: 'Batalkan beberapa order terbuka terlebih dahulu.',
    rateLimited: 'Tunggu sebentar lalu coba lagi.',
    oracle: 'Atur harga lebih dekat ke harga mark.',
    maxPosition: 'Kurangi ukuran atau leverage.',
    noLiquidity: 'Coba order limit.',
    spotBalance: 'Kurangi jumlahnya.',
  },
  moveMarginFirst:
    'Pindahkan USDC ke pasar ini di Hyperliquid terlebih dahulu, lalu tempatkan ordernya.',
  spotIntentOnPerpSurface:
    'Order Spot sebelumnya belum dikonfirmasi. Tidak ada yang dikirim — periksa order Spot Anda terlebih dahulu.',
  marketNotInPerpsMeta:
    'Pasar Perps ini sedang tidak tersedia. Tidak ada yang dikirim — coba lagi.',
  marketNotInSpotMeta: 'Pasar Spot ini sedang tidak tersedia. Tidak ada yang dikirim — coba lagi.',
  marketNotPerps: 'Ini bukan pasar Perps. Tidak ada yang dikirim — coba lagi.',
  marketNotSpot: 'Ini bukan pasar Spot. Tidak ada yang dikirim — coba lagi.',
  keyNotApproved:
    'Kunci trading perangkat ini belum dapat disetujui saat ini — tidak ada trade yang terjadi. Coba lagi sebentar lagi.',
  tooManyKeys:
    'Akun ini tidak punya tempat untuk kunci trading lain. Hapus satu dompet API di situs web Hyperliquid, lalu coba lagi.',
  spotPairUnread:
    'Pasangan Spot ini belum dapat dibaca dari bursa saat ini — tidak ada yang dikirim. Coba lagi sebentar lagi.',
  orderUnreadable:
    'Harga atau ukuran order tidak dapat dibaca ({{text}}) — tidak ada yang ditandatangani.',
  pendingOrderUnreadable:
    'Catatan order yang tertunda ini tidak dapat dibaca — tidak ada yang ditandatangani.',
  transferNotPrepared:
    'Transfer belum dapat disiapkan saat ini — tidak ada yang dikirim. Coba lagi sebentar lagi.',
  requestNotSecured:
    'Permintaan ini tidak dapat disimpan di perangkat — tidak ada yang dikirim. Coba lagi.',
  withdrawalNotSecured:
    'Penarikan ini tidak dapat disimpan di perangkat — tidak ada yang dikirim. Coba lagi.',
  marginChangeNotSecured:
    'Perubahan margin ini tidak dapat disimpan di perangkat — tidak ada yang dikirim. Coba lagi.',
  settingNotSecured:
    'Perubahan pengaturan ini tidak dapat disimpan di perangkat — tidak ada yang dikirim.',
  earnNotSecured:
    'Tindakan ini tidak dapat disimpan di perangkat — tidak ada yang dikirim. Coba lagi.',
  earlierOrderUnread:
    'Tidak dapat memastikan apakah ada order yang belum selesai di perangkat ini — coba lagi.',
  earlierEarnUnread:
    'Tidak dapat memastikan apakah ada tindakan Earn yang belum selesai di perangkat ini — coba lagi.',
  accountTypeUnread:
    'Jenis akun Anda belum dapat dibaca dari bursa saat ini — tidak ada yang dikirim. Coba lagi sebentar lagi.',
  accountBalanceUnread:
    'Saldo akun Anda belum dapat dibaca dari bursa saat ini — tidak ada yang dikirim. Coba lagi sebentar lagi.',
  balancesUnread:
    'Saldo Anda belum dapat dibaca dari bursa saat ini — tidak ada yang dikirim. Coba lagi sebentar lagi.',
  walletGone: 'Hubungkan kembali dompet Anda untuk menandatangani ini, lalu coba lagi.',
  cancelUnconfirmed: 'Bursa tidak mengonfirmasi pembatalan ini — ordernya mungkin masih aktif.',
  cancelsUnconfirmed:
    'Bursa tidak mengonfirmasi pembatalan ini — order-ordernya mungkin masih aktif. Periksa Order Terbuka.',
  closeUnconfirmed: 'Bursa tidak mengonfirmasi penutupan ini — periksa Posisi sebentar lagi.',
  closesUnconfirmed:
    'Bursa tidak mengonfirmasi penutupan-penutupan ini — periksa Posisi sebentar lagi.',
  stopsUnconfirmed:
    'TP/SL belum dikonfirmasi bursa — periksa Order Terbuka sebelum mengandalkan perlindungan ini.',
  stopsRefused: 'TP/SL tidak ditempatkan: {{reason}}',
  priorSpotFilled:
    'Order Spot Anda sebelumnya sudah dieksekusi di bursa — tidak ada yang baru ditempatkan. Periksa Kepemilikan, lalu ketuk lagi jika Anda ingin order lain.',
  priorSpotResting:
    'Order Spot Anda sebelumnya masih menunggu di bursa — tidak ada yang baru ditempatkan. Periksa Order Terbuka, lalu ketuk lagi jika Anda ingin order lain.',
  priorSpotFired:
    'Order Spot Anda sebelumnya sudah selesai di bursa — tidak ada yang baru ditempatkan. Periksa Order Terbuka dan Kepemilikan, lalu ketuk lagi jika Anda ingin order lain.',
  laneTransferUnconfirmed:
    'Transfer {{amount}} USDC ke akun pasar ini belum dikonfirmasi dan masih mungkin diproses — tidak ada hal lain yang berubah. Periksa saldo Anda sebelum mencoba lagi.',
  marginChangeUnconfirmed:
    'Bursa tidak mengonfirmasi perubahan margin ini — bisa jadi sudah atau belum diterapkan. Tidak ada yang dikirim ulang; permintaannya segera kedaluwarsa di bursa, jadi coba lagi sekitar satu menit lagi.',
  marginChangeUnverified:
    'Penyesuaian margin sebelumnya pada posisi ini masih diverifikasi dengan bursa. Tidak ada yang dikirim ulang; permintaannya segera kedaluwarsa di bursa dan kuncinya terbuka sendiri — coba lagi sekitar satu menit lagi.',
  marginChangeExpired:
    'Perubahan margin sebelumnya pada posisi ini kedaluwarsa di bursa tanpa dieksekusi — tidak ada yang diterapkan, dan tidak ada yang dikirim ulang sekarang. Masukkan jumlahnya lagi untuk membuat perubahan baru.',
  marginChangeExpiredUnclear:
    'Perubahan margin sebelumnya pada posisi ini kedaluwarsa di bursa, tetapi catatan bursa tidak memastikan bahwa perubahan itu tidak diterapkan. Tidak ada yang dikirim ulang sekarang — periksa margin posisi, lalu masukkan jumlahnya lagi.',
  marginChangeBeforeOrder:
    'Penyesuaian margin sebelumnya untuk pasar ini masih bisa diterapkan — sedang diverifikasi dengan bursa. Order tidak dikirim; coba lagi untuk memeriksa ulang. Menutup atau mengurangi posisi tidak pernah diblokir.',
  marginChangeClockUnread:
    'Penyesuaian margin sebelumnya pada posisi ini tidak dapat diverifikasi — jam bursa tidak dapat dibaca untuk menilainya. Tidak ada yang dikirim ulang; coba lagi.',
  marginChangeExpiryUnread:
    'Penyesuaian margin sebelumnya pada posisi ini tidak dapat diverifikasi — jam bursa tidak dapat dibaca untuk menilai apakah sudah kedaluwarsa. Tidak ada yang dikirim ulang; coba lagi.',
  marginChangeRecordsUnread:
    'Penyesuaian margin sebelumnya pada posisi ini mungkin sudah kedaluwarsa di bursa, tetapi catatan bursa tidak dapat dibaca untuk memastikannya. Tidak ada yang dikirim ulang; coba lagi.',
  marginChangeOldVersion:
    'Penyesuaian margin dari versi aplikasi sebelumnya masih belum jelas — permintaan awalnya masih bisa sampai ke bursa. Tidak ada yang dikirim ulang; kuncinya terbuka sendiri setelah permintaan itu tidak dapat dieksekusi lagi.',
  earnUnconfirmed:
    'Bursa tidak mengonfirmasi tindakan Earn ini — bisa jadi sudah atau belum diterapkan. Tidak ada yang dikirim ulang; permintaannya segera kedaluwarsa di bursa, jadi coba lagi sekitar satu menit lagi.',
  earnTransferUnseen:
    '{{amount}} USDC dipindahkan ke saldo Spot Anda tetapi bursa belum menampilkannya — permintaan berlangganan tidak dikirim. Coba lagi sebentar lagi.',
  usdcInSpot:
    'USDC Anda ada di saldo Spot. USDC yang tersisa di Spot kembali ke Perps secara otomatis.',
  usdcReturnsFromSpot: 'USDC yang tersisa di Spot kembali ke Perps secara otomatis.',
  earnMinimum: 'Berlangganan minimal 1 USDC.',
  earnPortfolio:
    'Earn tidak tersedia dengan margin portofolio — di sana bursa otomatis meminjamkan USDC Anda yang menganggur.',
  earnExpired:
    'Bursa tidak mengonfirmasi tindakan Earn ini dan sekarang sudah kedaluwarsa — tidak ada yang diterapkan. Coba lagi.',
  earnCancelled: 'Dibatalkan — tidak ada lagi yang dikirim.',
  supplyUnread:
    'Data bursa tidak dapat dibaca sebelum berlangganan — permintaan berlangganan tidak dikirim.',
  supplyNotSecured:
    'Tindakan ini tidak dapat disimpan di perangkat — permintaan berlangganan tidak dikirim. Coba lagi.',
  supplyNotSent: 'Permintaan berlangganan tidak dikirim.',
  earnTransferUnconfirmed:
    'Transfer {{amount}} USDC tidak dikonfirmasi bursa dan masih mungkin diproses — tidak ada hal lain yang berubah. Coba lagi satu menit lagi.',
  earlierEarnApplied:
    'Permintaan Anda sebelumnya ternyata berhasil — tidak ada yang baru dikirim. Periksa saldo Anda sebelum mencoba lagi.',
  earlierEarnUnconfirmed:
    'Tindakan Earn sebelumnya masih belum dikonfirmasi di bursa — tidak ada yang baru dikirim. Coba lagi satu menit lagi.',
  earlierTransferUnconfirmed:
    'Transfer sebelumnya masih belum dikonfirmasi di bursa — tidak ada yang baru dikirim. Coba lagi satu menit lagi.',
  settingWaitsForOrder:
    'Sebuah order di pasar ini masih diverifikasi dengan bursa — perubahan ini tidak dikirim; periksa lagi order yang tertunda, lalu coba lagi. Menutup atau mengurangi posisi tidak pernah diblokir.',
  restingOrdersUnread:
    'Order yang menunggu di pasar ini belum dapat diverifikasi dengan bursa saat ini — tidak ada yang berubah. Coba lagi sebentar lagi.',
  restingOrderInTheWay:
    'Sebuah order yang menunggu di pasar ini bisa terisi dengan pengaturan baru — batalkan dulu atau tunggu sampai selesai. Tidak ada yang berubah. Menutup atau mengurangi posisi tidak pernah diblokir.',
  marketOrdersUnread:
    'Tidak dapat memastikan apakah ada order yang belum selesai di pasar ini — tidak ada yang berubah. Coba lagi.',
  orderWaitsForSetting:
    'Perubahan leverage atau mode margin di pasar ini belum dikonfirmasi bursa — order sebelumnya tidak dikirim ulang; coba lagi setelah perubahannya jelas. Menutup atau mengurangi posisi tidak pernah diblokir.',
  positionsUnread:
    'Posisi Anda belum dapat dibaca dari bursa saat ini — tidak ada yang ditutup. Coba lagi sebentar lagi.',
  openOrdersUnread:
    'Order terbuka Anda belum dapat dibaca dari bursa saat ini — tidak ada yang dibatalkan. Coba lagi sebentar lagi.',
  stopsUnread:
    'TP/SL pasar ini belum dapat dibaca dari bursa saat ini — tidak ada yang berubah. Coba lagi sebentar lagi.',
  stopsChanged:
    'TP/SL pasar ini sudah berubah di bursa — perubahan Anda tidak diterapkan. Buka lagi TP/SL untuk meninjaunya, lalu coba lagi.',
  deviceKeyMissing:
    'Perangkat ini belum punya kunci trading yang disetujui — tidak ada yang ditandatangani. Izinkan trading di perangkat ini terlebih dahulu.',
  marginUnseen:
    'Bursa belum menampilkan margin yang dipindahkan — tidak ada hal lain yang berubah. Coba lagi satu menit lagi.',
  marginMovedUnseen:
    '{{amount}} USDC dipindahkan ke {{dex}}, tetapi bursa belum menampilkannya — tidak ada yang dikirim. Coba lagi sebentar lagi; margin yang tidak terpakai kembali ke saldo USDC Anda secara otomatis.',
  marginReturnedUnseen:
    '{{amount}} USDC dipindahkan ke saldo USDC Anda, tetapi bursa belum menampilkannya — tidak ada yang dikirim. Coba lagi sebentar lagi; margin yang tidak terpakai kembali ke saldo USDC Anda secara otomatis.',
  marginMoveUnconfirmed:
    'Transfer {{amount}} USDC ke akun pasar ini beberapa saat lalu masih belum dikonfirmasi — tidak ada yang berubah. Coba lagi satu menit lagi.',
  withdrawBusy: 'Sebuah penarikan sedang dikirim — tunggu sebentar lalu coba lagi.',
  withdrawalsUnread:
    'Tidak dapat memastikan apakah ada penarikan yang belum selesai di perangkat ini — coba lagi.',
  withdrawLedgerUnread:
    'Tidak dapat membaca riwayat akun Hyperliquid Anda untuk mengamankan pengiriman ini — tidak ada yang ditandatangani. Coba lagi.',
  withdrawExpired:
    'Bursa tidak pernah menerima penarikan ini dan masa berlaku tanda tangannya sudah habis — tidak ada yang ditarik. Anda dapat memulai penarikan baru.',
} satisfies LanguageTables['qel']['errors'];
