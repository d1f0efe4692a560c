import type { LanguageTables } from '../../languageTables';

export const errors = {
  partlyFilledRestUnfilled:
    'Kısmen gerçekleşti: {{size}} içinden {{filled}}. Kalanı gerçekleşmedi. Pozisyonunu kontrol et.',
  partlyFilledThenEnded:
    'Kısmen gerçekleşti: {{size}} içinden {{filled}}. Kalanı gerçekleşmedi ({{reason}}). Pozisyonunu kontrol et.',
  enterAmount: 'Bir tutar girin.',
  limitNeedsLive: 'Limit emirleri şu anda kullanılamıyor.',
  conditionalNeedsLive: 'Koşullu emirler şu anda kullanılamıyor.',
  tpslNeedsLive: 'TP/SL şu anda kullanılamıyor.',
  tpslOnReduceOnly: 'Sadece azalt emrine TP/SL eklenemez.',
  priceMoved: 'Fiyat değişti — tekrar dokun.',
  noReferencePrice: 'Henüz fiyat yok. Tekrar dene.',
  markStale: 'Fiyat güncel değildi. Hiçbir şey gönderilmedi — tekrar dene.',
  enterTriggerPrice: 'Bir tetikleme fiyatı girin.',
  tpAboveEntryLong: 'Uzun pozisyonda kâr al fiyatı giriş fiyatının üzerinde olmalıdır.',
  slBelowEntryLong: 'Uzun pozisyonda zarar durdur fiyatı giriş fiyatının altında olmalıdır.',
  tpBelowEntryShort: 'Kısa pozisyonda kâr al fiyatı giriş fiyatının altında olmalıdır.',
  slAboveEntryShort: 'Kısa pozisyonda zarar durdur fiyatı giriş fiyatının üzerinde olmalıdır.',
  triggerAtMark:
    '{{px}} tetikleme fiyatı şu anki fiyata eşit — daha yüksek veya daha düşük bir fiyat gir.',
  priceOffTick: '{{px}} fiyatı, fiyat adımının ({{tick}}) katı değil.',
  twapTimeBand: 'Toplam süreyi 5 dakika ile 7 gün arasında ayarla.',
  priorOrderFilled:
    'Önceki emrin gerçekleşti. Yeni emir verilmedi — yeniden emir vermeden önce Pozisyonlar bölümünü kontrol et.',
  priorOrderResting:
    'Önceki emrin açık. Yeni emir verilmedi — yeniden emir vermeden önce Açık Emirler bölümünü kontrol et.',
  priorOrderFired:
    'Önceki koşullu emrin tetiklendi. Yeni emir verilmedi — yeniden emir vermeden önce Açık Emirler ve Pozisyonlar bölümlerini kontrol et.',
  priorOrderNotExecuted:
    'Önceki emrin gerçekleşmedi ({{reason}}) — yeni bir emir vermek için tekrar dokun.',
  earlierOrderNotExecuted: 'Önceki emrin gerçekleşmedi ({{reason}}).',
  priorCloseFilled:
    'Önceki kapatma emrin gerçekleşti. Yenisi verilmedi — daha fazla kapatmadan önce Pozisyonlar bölümünü kontrol et.',
  priorCloseResting:
    'Önceki kapatma emrin açık. Yenisi verilmedi — önce Açık Emirler bölümünü kontrol et.',
  priorCloseFired:
    'Önceki kapatma emrin tetiklendi. Yenisi verilmedi — önce Pozisyonlar bölümünü kontrol et.',
  priorCloseNotExecuted:
    'Önceki kapatma emrin gerçekleşmedi ({{reason}}) — kapatmak için tekrar dokun.',
  earlierCloseNotExecuted:
    "Önceki kapatma emrin gerçekleşmedi ({{reason}}). Pozisyonlar'ı kontrol et.",
  positionClosed: 'Bu pozisyon zaten kapatılmış.',
  accountModeReadFailed: 'Hesabın kontrol edilemedi. Hiçbir şey gönderilmedi — tekrar dene.',
  balanceReadFailed: 'Bakiyen kontrol edilemedi. Hiçbir şey gönderilmedi — tekrar dene.',
  signInToTradeMarket: 'Bu piyasada işlem yapmak için bir cüzdanla giriş yap.',
  walletIsAgent:
    'Bu adres bir Hyperliquid hesabı değil, bir API cüzdanı (agent). Ait olduğu hesabı bağlayın.',
  walletIsVault: 'Bu adres bir vault. Sahibi olan hesabı bağlayın.',
  walletIsSubAccount: 'Bu adres bir alt hesap. Ana hesabı bağlayın.',
  walletRoleReadFailed: 'Bu hesap kontrol edilemedi. Tekrar deneyin.',
  walletReconnectMismatch: 'Bu cüzdan başka bir hesaba ait. {{wallet}} cüzdanını bağlayın.',
  walletSignTimeout: 'Cüzdan uygulamanız yanıt vermedi. Hiçbir şey gönderilmedi — tekrar deneyin.',
  walletSignCancelled: 'Cüzdan uygulamanızda iptal edildi. Hiçbir şey gönderilmedi.',
  walletAccountMismatch:
    'Bağlı cüzdan bu hesabın cüzdanı değil — cüzdan uygulamanızda hesabı değiştirip tekrar deneyin.',
  walletSetupRetrying: 'Kurulum tamamlanıyor…',
  venueTimeout:
    'Bu istek borsaya iletilmiş olabilir. Tekrar denemeden önce emirlerini, pozisyonlarını ve bakiyeni kontrol et.',
  orderUnverified:
    'Bu emir borsaya iletilmiş olabilir. Tekrar denemeden önce Pozisyonlar ve Açık Emirler bölümlerini kontrol et.',
  earlierUnverified:
    'Önceki bir emir borsaya iletilmiş olabilir, bu yüzden bu emir gönderilmedi. Tekrar denemeden önce Pozisyonlar ve Açık Emirler bölümlerini kontrol et.',
  spotPartlyFilled:
    'Kısmen gerçekleşti: {{size}} içinden {{filled}}. Kalanı gerçekleşmedi. Varlıklar bölümünü kontrol et.',
  spotUnverified:
    'Bu emir borsaya iletilmiş olabilir. Tekrar denemeden önce Varlıklar ve Açık Emirler bölümlerini kontrol et.',
  earlierSpotUnverified:
    'Önceki bir emir borsaya iletilmiş olabilir, bu yüzden bu emir gönderilmedi. Tekrar denemeden önce Varlıklar ve Açık Emirler bölümlerini kontrol et.',
  sessionChanged: 'Giriş yapılan hesap değişti. Hiçbir şey gönderilmedi — tekrar dene.',
  buildCannotTrade:
    'Uygulamanın bu sürümüyle işlem yapılamaz ve para taşınamaz. Hiçbir şey gönderilmedi.',
  surfaceBusy: 'Başka bir işlem hâlâ gönderiliyor — biraz bekleyip tekrar dene.',
  withdrawUnconfirmed:
    "Bu çekim borsaya iletilmiş olabilir. Yeniden çekim yapmadan önce Durumu kontrol et'e dokunun.",
  withdrawAmbiguous:
    'Bu çekim borsaya iletilmiş olabilir. Yeniden göndermeyin — tutar ve adresle birlikte desteğe başvurun.',
  withdrawUnverified:
    'Önceki bir çekim borsaya iletilmiş olabilir. Yeni bir şey gönderilmedi — desteğe başvurun.',
  reasonWithFix: '{{reason}}. {{fix}}',
  fix: {
    margin: 'Büyüklüğü azalt veya para ekle.',
    minValue: 'Büyüklüğü artır.',
    reduceOnly: 'Pozisyon açmak veya artırmak için Sadece Azalt seçeneğini kapat.',
    postOnly: 'Fiyatı piyasadan uzaklaştır veya piyasa emri kullan.',
    ioc: 'Tekrar dene veya limit emri ver.',
    tick: 'Fiyatı fiyat adımına uydur.',
    lot: 'Büyüklüğü miktar adımına uydur.',
    openInterest: 'Şimdilik yalnızca pozisyonu azaltan emirler kabul ediliyor.',
    tooManyOrders: 'Önce bazı açık emirleri iptal et.',
    rateLimited: 'Biraz bekleyip tekrar dene.',
    oracle: 'Mark fiyatına daha yakın bir fiyat gir.',
    maxPosition: 'Büyüklüğü veya kaldıracı azalt.',
    noLiquidity: 'Limit emri dene.',
    spotBalance: 'Miktarı azalt.',
  },
  moveMarginFirst: "Önce Hyperliquid'de bu piyasaya USDC aktar, sonra emri ver.",
  spotIntentOnPerpSurface:
    'Önceki bir Spot emri henüz onaylanmadı. Hiçbir şey gönderilmedi — önce Spot emirlerini kontrol et.',
  marketNotInPerpsMeta:
    'Bu Perps piyasası şu anda kullanılamıyor. Hiçbir şey gönderilmedi — tekrar dene.',
  marketNotInSpotMeta:
    'Bu Spot piyasası şu anda kullanılamıyor. Hiçbir şey gönderilmedi — tekrar dene.',
  marketNotPerps: 'Bu bir Perps piyasası değil. Hiçbir şey gönderilmedi — tekrar dene.',
  marketNotSpot: 'Bu bir Spot piyasası değil. Hiçbir şey gönderilmedi — tekrar dene.',
  keyNotApproved:
    'Bu cihazın işlem anahtarı şu anda onaylanamadı — hiçbir işlem yapılmadı. Birazdan tekrar dene.',
  tooManyKeys:
    'Bu hesapta başka bir işlem anahtarı için yer yok. Hyperliquid web sitesinden bir API cüzdanını kaldır, sonra tekrar dene.',
  spotPairUnread:
    'Bu Spot çifti şu anda borsadan okunamadı — hiçbir şey gönderilmedi. Birazdan tekrar dene.',
  orderUnreadable: 'Emrin fiyatı veya büyüklüğü okunamıyor ({{text}}) — hiçbir şey imzalanmadı.',
  pendingOrderUnreadable: 'Bu bekleyen emrin kaydı okunamıyor — hiçbir şey imzalanmadı.',
  transferNotPrepared:
    'Transfer şu anda hazırlanamadı — hiçbir şey gönderilmedi. Birazdan tekrar dene.',
  requestNotSecured: 'Bu istek cihaza kaydedilemedi — hiçbir şey gönderilmedi. Tekrar dene.',
  withdrawalNotSecured: 'Bu çekim cihaza kaydedilemedi — hiçbir şey gönderilmedi. Tekrar dene.',
  marginChangeNotSecured:
    'Bu teminat değişikliği cihaza kaydedilemedi — hiçbir şey gönderilmedi. Tekrar dene.',
  settingNotSecured: 'Bu ayar değişikliği cihaza kaydedilemedi — hiçbir şey gönderilmedi.',
  earnNotSecured: 'Bu işlem cihaza kaydedilemedi — hiçbir şey gönderilmedi. Tekrar dene.',
  earlierOrderUnread:
    'Bu cihazda tamamlanmamış bir emir olup olmadığı doğrulanamadı — tekrar dene.',
  earlierEarnUnread:
    'Bu cihazda tamamlanmamış bir Earn işlemi olup olmadığı doğrulanamadı — tekrar dene.',
  accountTypeUnread:
    'Hesap türün şu anda borsadan okunamadı — hiçbir şey gönderilmedi. Birazdan tekrar dene.',
  accountBalanceUnread:
    'Hesap bakiyen şu anda borsadan okunamadı — hiçbir şey gönderilmedi. Birazdan tekrar dene.',
  balancesUnread:
    'Bakiyelerin şu anda borsadan okunamadı — hiçbir şey gönderilmedi. Birazdan tekrar dene.',
  walletGone: 'Bunu imzalamak için cüzdanınızı yeniden bağlayın, sonra tekrar deneyin.',
  cancelUnconfirmed: 'Borsa bu iptali onaylamadı — emir hâlâ açık olabilir.',
  cancelsUnconfirmed:
    'Borsa bu iptalleri onaylamadı — emirler hâlâ açık olabilir. Açık Emirler bölümünü kontrol et.',
  closeUnconfirmed: 'Borsa bu kapatmayı onaylamadı — birazdan Pozisyonlar bölümünü kontrol et.',
  closesUnconfirmed: 'Borsa bu kapatmaları onaylamadı — birazdan Pozisyonlar bölümünü kontrol et.',
  stopsUnconfirmed:
    'TP/SL borsa tarafından henüz onaylanmadı — bu korumaya güvenmeden önce Açık Emirler bölümünü kontrol et.',
  stopsRefused: 'TP/SL verilmedi: {{reason}}',
  priorSpotFilled:
    'Önceki Spot emrin borsada zaten gerçekleşti — yeni emir verilmedi. Varlıklar bölümünü kontrol et, başka bir emir istiyorsan tekrar dokun.',
  priorSpotResting:
    'Önceki Spot emrin borsada bekliyor — yeni emir verilmedi. Açık Emirler bölümünü kontrol et, başka bir emir istiyorsan tekrar dokun.',
  priorSpotFired:
    'Önceki Spot emrin borsada sonuçlandı — yeni emir verilmedi. Açık Emirler ve Varlıklar bölümlerini kontrol et, başka bir emir istiyorsan tekrar dokun.',
  laneTransferUnconfirmed:
    'Bu piyasanın hesabına {{amount}} USDC aktarımı onaylanmadı ve hâlâ tamamlanabilir — başka hiçbir şey değişmedi. Tekrar denemeden önce bakiyeni kontrol et.',
  marginChangeUnconfirmed:
    'Borsa bu teminat değişikliğini onaylamadı — uygulanmış da olabilir, uygulanmamış da. Hiçbir şey yeniden gönderilmedi; istek borsada kısa süre içinde geçersiz olur, yaklaşık bir dakika sonra tekrar dene.',
  marginChangeUnverified:
    'Bu pozisyondaki önceki bir teminat ayarı hâlâ borsada doğrulanıyor. Hiçbir şey yeniden gönderilmedi; istek borsada kısa süre içinde geçersiz olur ve kilit kendiliğinden açılır — yaklaşık bir dakika sonra tekrar dene.',
  marginChangeExpired:
    'Bu pozisyondaki önceki teminat değişikliği borsada uygulanmadan geçersiz oldu — hiçbir şey değişmedi ve şimdi hiçbir şey yeniden gönderilmedi. Yeni bir değişiklik için tutarı tekrar gir.',
  marginChangeExpiredUnclear:
    'Bu pozisyondaki önceki teminat değişikliği borsada geçersiz oldu, ancak borsanın kayıtları uygulanmış olma ihtimalini dışlamıyor. Şimdi hiçbir şey yeniden gönderilmedi — pozisyonun teminatını kontrol et, sonra tutarı tekrar gir.',
  marginChangeBeforeOrder:
    'Bu piyasadaki önceki bir teminat ayarı hâlâ uygulanabilir — borsada doğrulanıyor. Emir gönderilmedi; yeniden kontrol etmek için tekrar dene. Pozisyon kapatmak veya azaltmak hiçbir zaman engellenmez.',
  marginChangeClockUnread:
    'Bu pozisyondaki önceki bir teminat ayarı doğrulanamadı — bunun için gereken borsa saati okunamadı. Hiçbir şey yeniden gönderilmedi; tekrar dene.',
  marginChangeExpiryUnread:
    'Bu pozisyondaki önceki bir teminat ayarı doğrulanamadı — süresinin dolup dolmadığını gösterecek borsa saati okunamadı. Hiçbir şey yeniden gönderilmedi; tekrar dene.',
  marginChangeRecordsUnread:
    'Bu pozisyondaki önceki bir teminat ayarı borsada geçersiz olmuş olabilir, ancak bunu doğrulayacak borsa kayıtları okunamadı. Hiçbir şey yeniden gönderilmedi; tekrar dene.',
  marginChangeOldVersion:
    'Uygulamanın önceki bir sürümünden kalan teminat ayarı hâlâ sonuçlanmadı — ilk istek borsaya hâlâ ulaşabilir. Hiçbir şey yeniden gönderilmedi; o istek artık uygulanamayacağı zaman kilit kendiliğinden açılır.',
  earnUnconfirmed:
    'Borsa bu Earn işlemini onaylamadı — uygulanmış da olabilir, uygulanmamış da. Hiçbir şey yeniden gönderilmedi; istek borsada kısa süre içinde geçersiz olur, yaklaşık bir dakika sonra tekrar dene.',
  earnTransferUnseen:
    'Spot bakiyene {{amount}} USDC taşındı ama borsa bunu henüz göstermiyor — katılım isteği gönderilmedi. Birazdan tekrar dene.',
  usdcInSpot: "USDC'n Spot bakiyende. Spot'ta kalan USDC kendiliğinden Perps'e döner.",
  usdcReturnsFromSpot: "Spot'ta kalan USDC kendiliğinden Perps'e döner.",
  earnMinimum: 'En az 1 USDC ile katıl.',
  earnPortfolio:
    "Earn, portföy marjiniyle kullanılamaz — borsa boştaki USDC'ni orada kendiliğinden ödünç verir.",
  earnExpired:
    'Borsa bu Earn işlemini onaylamadı ve istek artık geçersiz — hiçbir şey uygulanmadı. Tekrar dene.',
  earnCancelled: 'İptal edildi — başka bir şey gönderilmedi.',
  supplyUnread: 'Katılımdan önce borsa okunamadı — katılım isteği gönderilmedi.',
  supplyNotSecured: 'Bu işlem cihaza kaydedilemedi — katılım isteği gönderilmedi. Tekrar dene.',
  supplyNotSent: 'Katılım isteği gönderilmedi.',
  earnTransferUnconfirmed:
    '{{amount}} USDC aktarımı borsa tarafından onaylanmadı ve hâlâ tamamlanabilir — başka hiçbir şey değişmedi. Bir dakika sonra tekrar dene.',
  earlierEarnApplied:
    'Önceki isteğin sonradan tamamlandı — yeni bir şey gönderilmedi. Tekrar denemeden önce bakiyeni kontrol et.',
  earlierEarnUnconfirmed:
    'Önceki bir Earn işlemi borsada hâlâ onaylanmadı — yeni bir şey gönderilmedi. Bir dakika sonra tekrar dene.',
  earlierTransferUnconfirmed:
    'Önceki bir transfer borsada hâlâ onaylanmadı — yeni bir şey gönderilmedi. Bir dakika sonra tekrar dene.',
  settingWaitsForOrder:
    'Bu piyasadaki bir emir hâlâ borsada doğrulanıyor — bu değişiklik gönderilmedi; bekleyen emri yeniden kontrol et, sonra tekrar dene. Pozisyon kapatmak veya azaltmak hiçbir zaman engellenmez.',
  restingOrdersUnread:
    'Bu piyasada bekleyen emirler şu anda borsadan doğrulanamadı — hiçbir şey değişmedi. Birazdan tekrar dene.',
  restingOrderInTheWay:
    'Bu piyasada bekleyen bir emir yeni ayarlarla gerçekleşebilir — önce onu iptal et veya sonuçlanmasını bekle. Hiçbir şey değişmedi. Pozisyon kapatmak veya azaltmak hiçbir zaman engellenmez.',
  marketOrdersUnread:
    'Bu piyasada tamamlanmamış bir emir olup olmadığı doğrulanamadı — hiçbir şey değişmedi. Tekrar dene.',
  orderWaitsForSetting:
    'Borsa, bu piyasadaki bir kaldıraç veya teminat modu değişikliğini henüz onaylamadı — önceki emir yeniden gönderilmedi; değişiklik sonuçlanınca tekrar dene. Pozisyon kapatmak veya azaltmak hiçbir zaman engellenmez.',
  positionsUnread:
    'Pozisyonların şu anda borsadan okunamadı — hiçbir şey kapatılmadı. Birazdan tekrar dene.',
  openOrdersUnread:
    'Açık emirlerin şu anda borsadan okunamadı — hiçbir şey iptal edilmedi. Birazdan tekrar dene.',
  stopsUnread:
    'Bu piyasadaki TP/SL emirleri şu anda borsadan okunamadı — hiçbir şey değişmedi. Birazdan tekrar dene.',
  stopsChanged:
    "Bu piyasadaki TP/SL emirleri borsada değişmiş — senin değişikliğin uygulanmadı. Gözden geçirmek için TP/SL'yi yeniden aç ve tekrar dene.",
  deviceKeyMissing:
    'Bu cihazın onaylı bir işlem anahtarı yok — hiçbir şey imzalanmadı. Önce bu cihazda işlem yapmaya izin ver.',
  marginUnseen:
    'Borsa taşınan teminatı henüz göstermiyor — başka hiçbir şey değişmedi. Bir dakika sonra tekrar dene.',
  marginMovedUnseen:
    '{{dex}} hesabına {{amount}} USDC taşındı ama borsa bunu henüz göstermiyor — hiçbir şey gönderilmedi. Birazdan tekrar dene; kullanılmayan teminat kendiliğinden USDC bakiyene döner.',
  marginReturnedUnseen:
    'USDC bakiyene {{amount}} USDC taşındı ama borsa bunu henüz göstermiyor — hiçbir şey gönderilmedi. Birazdan tekrar dene; kullanılmayan teminat kendiliğinden USDC bakiyene döner.',
  marginMoveUnconfirmed:
    'Bu piyasanın hesabına az önce yapılan {{amount}} USDC aktarımı hâlâ onaylanmadı — hiçbir şey değişmedi. Bir dakika sonra tekrar dene.',
  withdrawBusy: 'Bir çekim zaten gönderiliyor — biraz bekleyip tekrar deneyin.',
  withdrawalsUnread:
    'Bu cihazda tamamlanmamış bir çekim olup olmadığı doğrulanamadı — tekrar deneyin.',
  withdrawLedgerUnread:
    'Bu gönderimi güvenceye almak için Hyperliquid hesap hareketleriniz okunamadı — hiçbir şey imzalanmadı. Tekrar deneyin.',
  withdrawExpired:
    'Borsa bu çekimi hiç kabul etmedi ve imzanın süresi doldu — hiçbir şey çekilmedi. Yeni bir çekim başlatabilirsiniz.',
} satisfies LanguageTables['qel']['errors'];
