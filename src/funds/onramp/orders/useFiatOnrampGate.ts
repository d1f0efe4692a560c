import { useDepositRail } from '@/funds/rail/useDepositRail';
import { readFiatOnrampGate, type FiatOnrampGate } from './fiatOnrampGate';

export const useFiatOnrampGate = (): FiatOnrampGate =>
  readFiatOnrampGate(useDepositRail().railBody);
