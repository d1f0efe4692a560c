import { errors as english } from '../../en/qel/errors';

export const errors = {
  ...english,
  surfaceBusy: 'Outra ação ainda está sendo enviada — aguarde um momento e tente de novo.',
};
