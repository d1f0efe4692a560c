import type { LanguageTables } from '../languageTables';

export const account = {
  feeRate: {
    title: 'Tarif Biaya',
    discountApplied: 'Diskon referral 10%',
    segFutures: 'Perps',
    row: 'Biaya',
    taker: 'Taker',
    maker: 'Maker',
    segSpot: 'Spot',
  },
  profileEdit: {
    handleTitle: 'Edit handle',
    checking: 'Memeriksa…',
    handleHint: '6–20 huruf, angka, atau garis bawah',
    handleError: 'Tidak dapat memperbarui handle Anda.',
    cooldown: 'Anda dapat mengubah nama pengguna lagi dalam {{count}} hari.',
    save: 'Simpan',
    available: 'Tersedia',
  },
  signOutError: 'Terjadi kesalahan saat keluar, tetapi sesi perangkat ini sudah dihapus.',
  security: {
    passkey: 'Dua faktor: passkey',
  },
  wallet: {
    export: 'Ekspor dompet',
    connected: 'Dompet terhubung',
    app: 'Aplikasi dompet',
    reconnect: 'Hubungkan kembali dompet',
    reconnectHint: 'Pilih aplikasi dompet yang menyimpan {{addr}}.',
    disconnectNote:
      'Memutuskan hubungan hanya mengakhiri sesi dompet. Anda tetap masuk; penarikan dan transfer akan meminta Anda menghubungkan lagi.',
    notConnected: 'Tidak terhubung',
    address: 'Alamat',
    disconnect: 'Putuskan',
  },
  exportWallet: {
    title: 'Ekspor dompet',
    warning:
      'Siapa pun yang memegang kuncinya menguasai dana. Jangan pernah membagikannya, menempelkannya di situs web atau pesan, atau mengambil tangkapan layarnya. Vorlo tidak akan pernah memintanya.',
    how: 'Cara kerjanya',
    step1:
      'Halaman ekspor terbuka di browser Anda. Masuk dengan email atau akun Google yang Anda pakai di sini.',
    step2: 'Jika Anda menambahkan passkey, konfirmasi dengan passkey itu.',
    open: 'Buka halaman ekspor',
  },
  deleteAccount: {
    title: 'Hapus Akun',
    body: 'Ini menghapus akun Vorlo dan data profil Anda secara permanen. Catatan trading anonim disimpan untuk pembukuan; riwayat on-chain Anda tetap di Hyperliquid.',
    requirements: 'Sebelum Anda dapat menghapus akun:',
    reqWithdraw: 'Tarik seluruh saldo Anda',
    reqPositions: 'Tutup semua posisi',
    reqOrders: 'Batalkan semua order terbuka',
    cta: 'Hapus Akun',
    confirmTitle: 'Hapus akun?',
    confirmBody: 'Ini tidak dapat dibatalkan. Akun Anda akan dihapus secara permanen.',
    confirmCta: 'Hapus',
    blockedBalance: 'Tarik saldo Anda terlebih dahulu.',
    blockedPositions: 'Tutup posisi Anda terlebih dahulu.',
    blockedOrders: 'Batalkan order terbuka Anda terlebih dahulu.',
    blockedRails: 'Deposit atau penarikan masih diproses. Coba lagi setelah selesai.',
    error: 'Tidak dapat menghapus akun Anda. Coba lagi.',
    unconfirmed:
      'Tidak ada jawaban: akun Anda mungkin sudah dihapus. Coba lagi untuk memastikannya.',
    success: 'Akun Anda telah dihapus.',
    blockedRewards: 'Klaim hadiah referral Anda terlebih dahulu.',
    row: 'Hapus akun',
    cancel: 'Batal',
  },
  profile: {
    handle: 'Handle',
  },
  about: {
    version: 'Versi',
  },
} satisfies LanguageTables['account'];
