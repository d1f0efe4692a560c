import { errors as english } from '../../en/qel/errors';

export const errors = {
  ...english,
  surfaceBusy: '다른 요청을 아직 보내고 있습니다 — 잠시 후 다시 시도하세요.',
};
