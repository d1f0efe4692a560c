import type { LanguageTables } from '../languageTables';

export const account = {
  feeRate: {
    title: 'Ücret Oranı',
    discountApplied: '%10 davet indirimi',
    segFutures: 'Perps',
    row: 'Ücretler',
    taker: 'Taker',
    maker: 'Maker',
    segSpot: 'Spot',
  },
  profileEdit: {
    handleTitle: 'Kullanıcı adını düzenle',
    checking: 'Kontrol ediliyor…',
    handleHint: '6–20 harf, rakam veya alt çizgi',
    handleError: 'Kullanıcı adın güncellenemedi.',
    cooldown: 'Kullanıcı adınızı {{count}} gün sonra yeniden değiştirebilirsiniz.',
    save: 'Kaydet',
    available: 'Kullanılabilir',
  },
  signOutError: 'Çıkışta bir hata oluştu, ancak bu cihazdaki oturum temizlendi.',
  security: {
    passkey: 'Geçiş anahtarı',
  },
  wallet: {
    export: 'Cüzdanı dışa aktar',
    connected: 'Bağlı cüzdan',
    app: 'Cüzdan uygulaması',
    reconnect: 'Cüzdanı yeniden bağla',
    reconnectHint: '{{addr}} adresini tutan cüzdan uygulamasını seçin.',
    disconnectNote:
      'Bağlantıyı kesmek yalnızca cüzdan oturumunu sonlandırır. Girişiniz açık kalır; çekim ve transferler yeniden bağlanmanızı ister.',
    notConnected: 'Bağlı değil',
    address: 'Adres',
    disconnect: 'Bağlantıyı kes',
  },
  exportWallet: {
    title: 'Cüzdanı dışa aktar',
    warning:
      'Anahtara sahip olan herkes parayı yönetir. Anahtarı asla paylaşmayın, bir web sitesine veya mesaja yapıştırmayın, ekran görüntüsünü almayın. Vorlo onu asla istemez.',
    how: 'Nasıl çalışır',
    step1:
      'Dışa aktarma sayfası tarayıcınızda açılır. Burada kullandığınız e-posta veya Google hesabıyla giriş yapın.',
    step2: 'Geçiş anahtarı eklediyseniz onunla onaylayın.',
    open: 'Dışa aktarma sayfasını aç',
  },
  deleteAccount: {
    title: 'Hesabı Sil',
    body: "Bu, Vorlo hesabınızı ve profil verilerinizi kalıcı olarak siler. Anonim işlem kayıtları muhasebe için saklanır; zincir üzerindeki geçmişiniz Hyperliquid'de kalır.",
    requirements: 'Hesabınızı silmeden önce:',
    reqWithdraw: 'Bakiyenizin tamamını çekin',
    reqPositions: 'Tüm pozisyonları kapatın',
    reqOrders: 'Tüm açık emirleri iptal edin',
    cta: 'Hesabı Sil',
    confirmTitle: 'Hesap silinsin mi?',
    confirmBody: 'Bu geri alınamaz. Hesabınız kalıcı olarak silinecek.',
    confirmCta: 'Sil',
    blockedBalance: 'Önce bakiyenizi çekin.',
    blockedPositions: 'Önce pozisyonlarınızı kapatın.',
    blockedOrders: 'Önce açık emirlerinizi iptal edin.',
    blockedRails: 'Bir yatırma veya çekim hâlâ sonuçlanıyor. Tamamlanınca tekrar deneyin.',
    error: 'Hesabınız silinemedi. Tekrar deneyin.',
    unconfirmed: 'Yanıt gelmedi: hesabınız silinmiş olabilir. Öğrenmek için tekrar deneyin.',
    success: 'Hesabınız silindi.',
    blockedRewards: 'Önce yönlendirme ödüllerini talep et.',
    row: 'Hesabı sil',
    cancel: 'İptal',
  },
  profile: {
    handle: 'Kullanıcı adı',
  },
  about: {
    version: 'Sürüm',
  },
} satisfies LanguageTables['account'];
