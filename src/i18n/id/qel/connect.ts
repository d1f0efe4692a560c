import type { LanguageTables } from '../../languageTables';

export const connect = {
  title: 'Hubungkan dompet Anda',
  subtitle:
    'Trading dengan akun Hyperliquid yang sudah Anda miliki. Aplikasi dompet Anda menyimpan kuncinya; Vorlo hanya memintanya menandatangani.',
  approveIn: 'Setujui koneksi di {{wallet}}, lalu tanda tangani pesan masuk.',
  approveAgainIn: 'Setujui koneksi di {{wallet}}.',
  cancelled: '{{wallet}} tidak menyetujui koneksi.',
  noAccount: 'Dompet tidak memberikan akun.',
  footnote:
    'Hanya akun Hyperliquid standar. Akun multisig, sub-akun, dan vault tidak dapat dihubungkan.',
} satisfies LanguageTables['qel']['connect'];
