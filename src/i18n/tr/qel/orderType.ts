import type { LanguageTables } from '../../languageTables';

export const orderType = {
  limitIntro:
    'Limit emri, belirlediğiniz fiyattan veya daha iyisinden alır ya da satar. Hiç gerçekleşmeyebilir.',
  illustrationTitle: 'Örnek Çizim',
  limitBuyIllustrationLabel: 'Limit emri örneği (Alış)',
  limitSellIllustrationLabel: 'Limit emri örneği (Satış)',
  legendLimitPrice: 'B/C-Limit Fiyatı',
  limitBuyText:
    'Emir, güncel fiyat (A) limit fiyatına (C) veya altına düştüğünde gerçekleşir. Güncel fiyatta veya üzerindeki bir alış limiti hemen gerçekleşir; bu yüzden bekleyen bir alış limiti güncel fiyatın altındadır.',
  exampleLabel: 'Örneğin:',
  limitBuyExample1:
    "1) Güncel fiyat 2.400(A). 1.500(C) fiyatlı bir alış limiti, fiyat <b>1.500(C)'e veya altına</b> düşene kadar gerçekleşmez.",
  limitBuyExample2:
    '2) Güncel fiyat 2.400(A). <b>3.000(B)</b> fiyatlı bir alış limiti güncel fiyatın üzerinde olduğu için 2.400 dolayında hemen gerçekleşir.',
  limitSellText:
    'Emir, güncel fiyat (A) limit fiyatına (B) veya üzerine yükseldiğinde gerçekleşir. Güncel fiyatta veya altındaki bir satış limiti hemen gerçekleşebilir; bu yüzden bekleyen bir satış limiti güncel fiyatın üzerindedir.',
  limitSellExample1:
    "1) Güncel fiyat 2.400 (A). 3.000 (B) fiyatlı bir satış limiti, fiyat <b>3.000 (B)'e veya üzerine</b> yükselene kadar gerçekleşmez.",
  limitSellExample2:
    '2) Güncel fiyat 2.400 (A). <b>1.500 (C)</b> fiyatlı bir satış limiti güncel fiyatın altında olduğu için 2.400 dolayında hemen gerçekleşir.',
  marketIntro: 'Piyasa emri, en iyi piyasa fiyatıyla hemen eşleşir.',
  marketIllustrationLabel: 'Piyasa emri örneği',
  marketText:
    "Güncel fiyat 2.400 (A). Piyasa emri, defterin diğer tarafıyla <b>karşı taraf fiyatından</b> hemen gerçekleşir; bu yüzden ortalama fiyatı 2.400'ün (A) biraz üzerinde veya altında olur.",
  marketNoteText:
    'Ortalama olarak bir alış güncel fiyatın biraz üzerinde, bir satış biraz altında gerçekleşebilir.',
  conditionalIntro:
    'Koşullu emir, tetikleme fiyatına ulaşıldığında devreye girer. Kâr almak veya zararı durdurmak için kullanın. Emri verdiğinizde teminatınız kontrol edilmez. Tetiklendiğinde teminat kontrolünden geçmezse veya pozisyon sınırını aşarsa sistem emri reddeder.',
  conditionalLists: 'Koşullu emirler tetiklenene kadar Koşullu, sonra Temel altında listelenir.',
  limitIllustrationTitle: 'Koşullu Limit Örneği',
  marketIllustrationTitle: 'Koşullu Market Örneği',
  legendCurrent: 'A-Güncel Fiyat',
  legendStop: 'B/C-Stop Fiyatı',
  legendLimit: 'B1/B2/C1/C2-Limit Fiyatı',
  limitIllustrationText:
    'Güncel fiyat 2.400 (A). Stop fiyatı bunun üzerinde 3.000 (B) veya altında 1.500 (C) olabilir. Fiyat stop fiyatına ulaştığında limit emri devreye girer.',
  noteLabel: 'Not:',
  limitNote1:
    '1) Alışta da satışta da limit fiyatı stop fiyatının altında veya üzerinde olabilir: <a>stop fiyatı B</a>, daha düşük <b>limit fiyatı B1</b> veya daha yüksek <b>limit fiyatı B2</b> ile birlikte kullanılabilir.',
  limitNote2:
    '2) Limit fiyatına daha önce ulaşılsa bile, stop fiyatı tetiklemeden limit emri oluşmaz.',
  limitNote3:
    '3) Stop fiyatına ulaşmak yalnızca limit emrini gönderir; emir sonra kendi kurallarına uyar. Bu, gerçekleştiği anlamına gelmez.',
  limitNote4: '4) Stop Fiyatı, Mark Fiyatıdır.',
  marketIllustrationText:
    'Güncel fiyat 2.400 (A). Stop fiyatı bunun üzerinde 3.000 (B) veya altında 1.500 (C) olabilir. Fiyat stop fiyatına ulaştığında bir piyasa emri devreye girer.',
  marketNote: 'Stop Fiyatı, Mark Fiyatıdır.',
  twapIntro:
    'Zaman Ağırlıklı Ortalama Fiyat (TWAP), bir dönem içindeki ortalama fiyattır. TWAP emri, işleminizi seçtiğiniz döneme yayar; böylece ortalama fiyatı o dönemin ortalamasını izler.',
  twapTotalSize:
    'Toplam büyüklük, aldığınız veya sattığınız miktardır. En az toplam büyüklük 100 USDC. Tüm emirleri verildiğinde TWAP durur.',
  twapTotalTime: "Toplam süre, TWAP'ın ne kadar süreceğidir: 5 dakika ile 7 gün arasında.",
  twapCostNote:
    'Maliyet, güncel kaldıracınızla büyüklüğün tamamı için gereken teminattır. Her emir verildikçe dilim dilim alınır.',
  twapWhenTitle: 'TWAP en iyi ne zaman kullanılır?',
  twapWhenIntro: 'TWAP, şu durumlarda daha iyi bir gerçekleşme fiyatı sağlamak için tercih edilir:',
  twapWhenBullet1: ' · Emir büyüklüğü, emir defterindeki likiditeden fazlaysa.',
  twapWhenBullet2:
    ' · Belirgin bir yükseliş veya düşüş eğilimi olmadan yüksek oynaklık bekleniyorsa.',
  twapIllustrationLabel: 'TWAP örneği',
  twapIllustrationCaption: 'Emirler düzenli aralıklarla verilir',
  twapOrderN: 'Emir {{n}}',
  scaledIntro:
    'Kademeli emir, bir fiyat aralığına yayılan birden çok limit emri verir. Piyasayı daha az oynatmak için miktarınızı tek tek verilen alt emirlere böler.',
  scaledFlat: 'Sabit',
  scaledAscending: 'Artan',
  scaledDescending: 'Azalan',
  scaledRandom: 'Rastgele',
  scaledIllustrationLabel: 'Kademeli emir örneği ({{name}})',
  scaledAxisSize: 'Emir Boyutu',
  scaledAxisPrice: 'Fiyat',
  scaledFirstOrder: '1. emir',
  scaledLastOrder: 'Son emir',
  scaledLastOrderFlat: 'son emir',
  scaledFlatText:
    'Sabit: Her emir aynı büyüklüktedir. Aralık içinde kalmasını beklediğiniz bir fiyat için uygundur.',
  scaledAscendingText:
    'Artan: Fiyat yükseldikçe büyüklükler artar. Son emir en yüksek fiyata ve en büyük boyuta sahiptir. Çoğunlukla satışları yaymak ve ortalama fiyatlarını yükseltmek için kullanılır.',
  scaledDescendingText:
    'Azalan: Fiyat düştükçe büyüklükler artar. Son emir en düşük fiyata ve en büyük boyuta sahiptir. Çoğunlukla alışları yaymak ve ortalama fiyatlarını düşürmek için kullanılır.',
  scaledRandomText:
    'Rastgele: Büyüklükler, girdiğiniz ve en fazla %10 olabilen sapma içinde rastgele belirlenir.',
  sideBuy: 'Alış',
  sideSell: 'Satış',
} satisfies LanguageTables['qel']['orderType'];
