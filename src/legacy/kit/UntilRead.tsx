import type { ReactNode } from 'react';
import { ErrorState } from './ErrorState';
import { Loading } from './Loading';
import type { ReadState } from './readState';

interface UntilReadProps {
  read: ReadState;
  children: ReactNode;
}

/** Until the backend has answered nobody knows whether there is nothing. */
export function UntilRead({ read: { isLoading, retry }, children }: UntilReadProps) {
  if (retry) return <ErrorState onRetry={retry} />;
  return isLoading ? <Loading /> : children;
}
