export type RiskLevel = 'low' | 'medium' | 'high';

export function riskFromLeverage(leverage: number): RiskLevel {
  if (leverage >= 20) return 'high';
  return leverage >= 8 ? 'medium' : 'low';
}
