import type { LanguageTables } from '../../languageTables';

export const scaledTicket = {
  marketChanged: 'Piyasa değişti — emri yeniden gözden geçirin.',
  previewChanged: 'Emirler önizlemeden bu yana değişti — emri yeniden gözden geçirin.',
  placedFallback: '{{total}} emirden {{placed}} tanesi verildi',
} satisfies LanguageTables['qel']['scaledTicket'];
