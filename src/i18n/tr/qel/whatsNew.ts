import type { LanguageTables } from '../../languageTables';

export const whatsNew = {
  title: 'Yenilikler',
  updateReadyTitle: 'Güncelleme hazır',
  restartBusy: 'Önce süren işlemi bitirin, sonra yeniden başlatın.',
  restartFailed: 'Yeniden başlatılamadı — güncelleme, uygulamayı bir sonraki açışınızda uygulanır.',
  releases: {
    b53: {
      title: 'Yapı 53',
      items: [
        'Limit emirleri fiyatını BBO ile en iyi alış veya satıştan alabilir.',
        'Hesap özetiniz pozisyonlarınızın üzerinde durur.',
        "Tüm pozisyonları PnL'e göre, hesabın tamamı için tek bir hedefle kapatın.",
        'Çekim ekranı yenilendi ve bir adres defteri kazandı.',
        'Yeni listelenenlerin grafikleri var ve bir bildirim onları haber verir.',
        'Emir formu seçeneklerini açıklar.',
      ],
    },
    b54: {
      title: 'Sürüm 54',
      items: [
        'Koşullu emirler, mark fiyatı fiyatınıza ulaştığında pozisyon açabilir.',
        'Emrin büyüklüğünü emir boyutuna veya başlangıç teminatına göre ayarlayın.',
        'Piyasalar’a Döviz sekmesi geldi.',
        'Grafiklerin daha fazla yeri var ve daha eski geçmişi gösteriyor.',
        'Grafiğin üzerindeki çubuk inceldi.',
        'Hesap özeti gizlenebilir.',
        'Emirler ve kapatmalar telefonunuza kaydedilir. Bir yanıt kaybolursa kontrol edilip yeniden denenir.',
      ],
    },
    b55: {
      title: 'Sürüm 55',
      items: [
        'Limit ve piyasa emirleri çizimlerle açıklanıyor.',
        'Grafiği ilk çubuğunun ötesine sürükleyin.',
        'Grafik artık pozisyon listesini örtmüyor.',
        'İşlem sayfasını açmak için pozisyonun adına dokunun.',
      ],
    },
    b56: {
      title: 'Sürüm 56',
      items: [
        "Uygulamada kullanılamayan bir piyasa bunu söyler; listeleme bildirimi Piyasalar'ı açar.",
      ],
    },
    b57: {
      title: 'Sürüm 57',
      items: [
        'Açıklamalar sekmeden sekmeye aynı yükseklikte kalır.',
        'Mid düğmesi artık limit fiyatını örtmüyor.',
      ],
    },
    b58: {
      title: 'Sürüm 58',
      items: ['Açıklamalar yeniden doğru yerleşiyor.'],
    },
    b59: {
      title: 'Sürüm 59',
      items: ['Bir paneli kapatmak için herhangi bir yerinden aşağı kaydırın.'],
    },
    b60: {
      title: 'Sürüm 60',
      items: [
        'Spot işlem beta olarak açıldı.',
        'Spot ücretleri, varlıkları ve cüzdan hareketleri zaten kullandığınız ekranlarda görünür.',
      ],
    },
    b61: {
      title: 'Sürüm 61',
      items: ['Mum grafiğini iki parmakla yakınlaştırın.', 'Piyasa verileri artık kesilmiyor.'],
    },
  },
  gotIt: 'Anladım',
  restartNow: 'Şimdi yeniden başlat',
  later: 'Daha sonra',
} satisfies LanguageTables['qel']['whatsNew'];
