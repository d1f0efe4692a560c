import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { useVenueFeedStale } from '@/venue/connection/useVenueFeedStale';
import { StatusStrip } from './StatusStrip';
import { useBackendOnline } from './useBackendOnline';

/** Says when prices stand still. Mounted for the app's whole life, it keeps the health probe going. */
export function OfflineBanner({ children }: { children: ReactNode }) {
  const { t } = useTranslation();
  useBackendOnline();
  const text = useVenueFeedStale() ? t('venuePricesPaused') : undefined;
  return <StatusStrip text={text}>{children}</StatusStrip>;
}
