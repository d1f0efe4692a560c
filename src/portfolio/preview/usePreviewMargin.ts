import { useDevFixtures } from '@/core/preview/devFixtures';
import { PREVIEW } from '@/settings/auth';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import { mockMargin } from './mockMargin';

/** The made-up account that a preview build shows and trades with; null in all others. */
export function usePreviewMargin(): UnifiedMargin | null {
  const isEmpty = useDevFixtures(({ zeroBalance }) => zeroBalance);
  return PREVIEW ? mockMargin(isEmpty) : null;
}
