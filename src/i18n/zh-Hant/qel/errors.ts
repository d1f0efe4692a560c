import { errors as english } from '../../en/qel/errors';

export const errors = {
  ...english,
  surfaceBusy: '另一項操作仍在提交中，請稍候再試。',
};
