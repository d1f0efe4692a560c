import { errors as english } from '../../en/qel/errors';

export const errors = {
  ...english,
  surfaceBusy: 'Başka bir işlem hâlâ gönderiliyor — biraz bekleyip tekrar dene.',
};
