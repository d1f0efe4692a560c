import { errors as english } from '../../en/qel/errors';

export const errors = {
  ...english,
  surfaceBusy: 'Tindakan lain masih dikirim — tunggu sebentar lalu coba lagi.',
};
