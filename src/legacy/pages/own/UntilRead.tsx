import type { ReactNode } from 'react';
import { ErrorState } from '../../kit/ErrorState';
import { Loading } from '../../kit/Loading';
import type { ReadState } from '../../kit/readState';

interface UntilReadProps {
  read: ReadState;
  children: ReactNode;
}

/** Until the backend has answered nobody knows whether there is nothing. */
export function UntilRead({ read: { isLoading, retry }, children }: UntilReadProps) {
  if (retry) return <ErrorState onRetry={retry} />;
  return isLoading ? <Loading /> : children;
}
