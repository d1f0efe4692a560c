import type { LanguageTables } from '../../languageTables';

export const passkey = {
  offerTitle: 'Amankan akun Anda',
  offerBody:
    'Tambahkan passkey sebagai faktor kedua: penarikan dan transfer keluar akan memerlukannya, dengan Face ID atau sidik jari.',
  add: 'Tambah passkey',
  adding: 'Menambahkan…',
  addFailed:
    'Tidak dapat menambahkan passkey. Tidak ada yang berubah — coba lagi, atau nanti dari Akun › Keamanan.',
  added: 'Passkey ditambahkan',
  removed: 'Passkey dihapus',
  removing: 'Menghapus…',
  title: 'Dua faktor: passkey',
  stateNone: 'Belum diatur',
  remove: 'Hapus passkey',
  removeConfirmTitle: 'Hapus passkey ini?',
  removeConfirmBody:
    'Penarikan dan transfer keluar akan memakai Face ID atau kode sandi perangkat Anda.',
  unavailable: 'Passkey tidak tersedia di perangkat ini.',
  changeFailed: 'Tidak dapat memperbarui passkey Anda. Tidak ada yang berubah.',
  removeWithoutTitle: 'Passkey tidak tersedia',
  removeWithoutBody: 'Hapus tanpa passkey? Penarikan akan dijeda selama 24 jam.',
  removeWithoutConfirm: 'Hapus dan jeda penarikan',
  holdNotRecorded:
    'Jeda penarikan tidak dapat dicatat, jadi passkey Anda dipertahankan. Coba lagi.',
  notNow: 'Nanti saja',
  stateAdded: 'Ditambahkan',
  cancel: 'Batal',
} satisfies LanguageTables['qel']['passkey'];
