import { errors as english } from '../../en/qel/errors';

export const errors = {
  ...english,
  surfaceBusy: '另一项操作仍在提交中，请稍候再试。',
};
