import type { LanguageTables } from '../../languageTables';

export const transfer = {
  title: 'Transfer',
  perp: 'Perps',
  invalidAmount: 'Geçerli bir tutar girin.',
  confirming: 'Onaylanıyor…',
  failed: 'Transfer başarısız.',
  movedToPerp: "{{amount}} USDC Perp'e taşındı.",
  movedToSpot: "{{amount}} USDC Spot'a taşındı.",
  close: 'Kapat',
  from: 'Kaynak',
  to: 'Hedef',
  spot: 'Spot',
  coin: 'Coin',
  amount: 'Tutar',
  max: 'Maks',
  available: 'Kullanılabilir',
  confirm: 'Onayla',
} satisfies LanguageTables['qel']['transfer'];
