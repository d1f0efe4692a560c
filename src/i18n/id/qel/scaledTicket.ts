import type { LanguageTables } from '../../languageTables';

export const scaledTicket = {
  marketChanged: 'Pasar berubah — tinjau order lagi.',
  previewChanged: 'Order berubah sejak pratinjau — tinjau order lagi.',
  placedFallback: '{{placed}} dari {{total}} order ditempatkan',
} satisfies LanguageTables['qel']['scaledTicket'];
