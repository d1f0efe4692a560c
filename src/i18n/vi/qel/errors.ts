import { errors as english } from '../../en/qel/errors';

export const errors = {
  ...english,
  surfaceBusy: 'Một thao tác khác vẫn đang được gửi — hãy đợi một chút rồi thử lại.',
};
