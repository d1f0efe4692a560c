import { Component, type ErrorInfo, type ReactNode } from 'react';
import { reportError } from '@/core/reports/reports';
import { SESSION_WORKERS } from './sessionWorkerList';

/**
 * Works for whoever is signed in, whatever page is open. A page opened by a link never
 * mounts the tabs, so the workers stand beside the stack and not in it.
 */
export function SessionWorkers() {
  return SESSION_WORKERS.map((Worker, place) => (
    <WorkerBoundary key={place}>
      <Worker />
    </WorkerBoundary>
  ));
}

/** A worker that throws is left out until the next sign-in; the app goes on. */
class WorkerBoundary extends Component<{ children: ReactNode }, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    reportError('render', error, { fatal: false, componentStack });
  }

  override render() {
    return this.state.failed ? null : this.props.children;
  }
}
