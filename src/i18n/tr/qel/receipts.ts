import type { LanguageTables } from '../../languageTables';

export const receipts = {
  filled: 'Gerçekleşti: {{side}} {{size}} {{base}} @ {{price}}',
  resting: 'Bekliyor: {{side}} {{size}} {{base}} @ {{price}}',
  filledPaper: 'Gerçekleşti: {{side}} {{size}} {{base}} @ {{price}} (deneme)',
  conditionalArmedMarket:
    'Koşullu emir kuruldu: {{side}} {{size}} {{base}} · tetikleme {{trigger}} (Mark) · Piyasa',
  conditionalArmedLimit:
    'Koşullu emir kuruldu: {{side}} {{size}} {{base}} · tetikleme {{trigger}} (Mark) · Limit {{price}}',
  conditionalFired: 'Koşullu emir tetiklendi: {{side}} {{size}} {{base}} — verilen emir: {{child}}',
  childFilled: 'gerçekleşti',
  childFilledSize: '{{size}} {{base}} gerçekleşti',
  childFilledSizePrice: '{{size}} {{base}} gerçekleşti @ {{price}}',
  childFilledPrice: 'gerçekleşti @ {{price}}',
  childResting: '{{price}} fiyatında bekliyor',
  childUnknown: "henüz görünmüyor — Açık Emirler'i ve Pozisyonlar'ı kontrol et",
  twapStarted: 'TWAP başladı: {{side}} {{size}} {{base}} · süre {{duration}}',
  twapChecking: 'TWAP henüz onaylanmadı: {{side}} {{size}} {{base}} · süre {{duration}}',
  scaledPlaced:
    'Kademeli emir verildi: {{side}} {{size}} {{base}} · {{orders}} emir · {{lo}} – {{hi}}',
  buy: 'Alış',
  sell: 'Satış',
} satisfies LanguageTables['qel']['receipts'];
