import type { Translate } from '@/i18n/keys';
import type { DurationUnits } from './twapTime';

export const durationUnits = (t: Translate): DurationUnits => ({
  day: (n) => t('qel:twapTicket.unitDay', { n }),
  hour: (n) => t('qel:twapTicket.unitHour', { n }),
  min: (n) => t('qel:twapTicket.unitMin', { n }),
});
