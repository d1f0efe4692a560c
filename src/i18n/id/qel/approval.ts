import type { LanguageTables } from '../../languageTables';

export const approval = {
  title: 'Setujui trading',
  body: 'Dua tanda tangan sekali pakai di {{wallet}} mengizinkan Vorlo trading di akun ini. Izin ini tidak dapat dipakai untuk menarik dana.',
  agentLine:
    'Kunci trading untuk perangkat ini — hanya trading, tidak dapat memindahkan dana keluar.',
  feeLine: 'Batas biaya builder Vorlo, paling banyak {{pct}}% per trade.',
  cta: 'Setujui di {{wallet}}',
  working: 'Menunggu {{wallet}}…',
  pending: 'Belum disetujui — periksa aplikasi dompet Anda lalu coba lagi.',
  noSession: 'Hubungkan kembali dompet Anda terlebih dahulu.',
  feeNotApproved:
    'Kunci trading Anda disetujui, tetapi persetujuan biaya belum selesai. Ketuk lagi untuk menandatanganinya.',
  yourWallet: 'dompet Anda',
} satisfies LanguageTables['qel']['approval'];
