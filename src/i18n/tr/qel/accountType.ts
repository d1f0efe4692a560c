import type { LanguageTables } from '../../languageTables';

export const accountType = {
  title: 'Hesap Türü Güncellemesi',
  body: "Hyperliquid birleşik hesap sunuyor: Spot ve Perps'in paylaştığı tek bir USDC bakiyesi, aralarında transfer yok. Bu hesap birleşik yapılsın mı? Bu, yeni bir hesap için tek seferlik bir seçimdir — bunun yerine ayrı Spot ve Perps bakiyelerini koruyabilirsiniz.",
  continue: 'Birleşik hesap kullan',
  keepSeparate: 'Ayrı bakiyeleri koru',
  switchTitle: 'Birleşik hesaba geçilsin mi?',
  switchBody:
    'Perps, Spot ve Earn için tek bir USDC bakiyesi — aralarında transfer yok, teminat tüm piyasalarda ortak. Hyperliquid bunu tüm hesaplar için öneriyor. Geri alınamaz.',
  switchCta: 'Geç',
  notNow: 'Şimdi değil',
} satisfies LanguageTables['qel']['accountType'];
