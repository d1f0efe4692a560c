import type { LanguageTables } from '../../languageTables';

export const passkey = {
  offerTitle: 'Hesabınızı koruyun',
  offerBody:
    'İkinci adım olarak bir geçiş anahtarı ekleyin: çekimler ve dışarı transferler Face ID veya parmak iziyle onu ister.',
  add: 'Geçiş anahtarı ekle',
  adding: 'Ekleniyor…',
  addFailed:
    "Geçiş anahtarı eklenemedi. Hiçbir şey değişmedi — tekrar deneyin veya daha sonra Hesap › Güvenlik'ten ekleyin.",
  added: 'Geçiş anahtarı eklendi',
  removed: 'Geçiş anahtarı kaldırıldı',
  removing: 'Kaldırılıyor…',
  title: 'İki adımlı doğrulama: geçiş anahtarı',
  stateNone: 'Ayarlanmadı',
  remove: 'Geçiş anahtarını kaldır',
  removeConfirmTitle: 'Bu geçiş anahtarı kaldırılsın mı?',
  removeConfirmBody:
    'Çekimler ve dışarı transferler bunun yerine cihazınızın Face ID veya parolasını kullanır.',
  unavailable: 'Geçiş anahtarları bu cihazda kullanılamıyor.',
  changeFailed: 'Geçiş anahtarınız güncellenemedi. Hiçbir şey değişmedi.',
  removeWithoutTitle: 'Geçiş anahtarı kullanılamıyor',
  removeWithoutBody: 'Geçiş anahtarı olmadan kaldırılsın mı? Para çekme 24 saat duraklatılacak.',
  removeWithoutConfirm: 'Kaldır ve para çekmeyi duraklat',
  holdNotRecorded:
    'Para çekme duraklatması kaydedilemedi, bu yüzden geçiş anahtarınız korundu. Tekrar deneyin.',
  notNow: 'Şimdi değil',
  stateAdded: 'Eklendi',
  cancel: 'İptal',
} satisfies LanguageTables['qel']['passkey'];
