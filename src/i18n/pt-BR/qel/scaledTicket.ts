import type { LanguageTables } from '../../languageTables';

export const scaledTicket = {
  marketChanged: 'O mercado mudou — confira a ordem de novo.',
  previewChanged: 'As ordens mudaram desde a prévia — confira a ordem de novo.',
  placedFallback: '{{placed}} de {{total}} ordens criadas',
} satisfies LanguageTables['qel']['scaledTicket'];
