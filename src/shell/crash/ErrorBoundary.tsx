import { useUnstableGlobalHref, type Href } from 'expo-router';
import { Component, useState, type ErrorInfo, type ReactNode } from 'react';
import { queryClient } from '@/core/cache/queryClient';
import { reportError } from '@/core/reports/reports';
import { reloadLostCode } from '@/platform/lostCode';
import { restartApp } from '@/platform/restartApp';
import { CrashScreenGuard } from './CrashScreenGuard';
import type { CrashActions } from './crashTexts';
import { reopenPage } from './pageToReopen';

/** Catches what breaks while drawing, and offers the way back into the app. */
export class ErrorBoundary extends Component<{ children: ReactNode }, { failure: unknown }> {
  override state = { failure: undefined };

  static getDerivedStateFromError(failure: unknown) {
    return { failure: failure ?? new Error('Nothing was thrown.') };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    reportError('render', error, { fatal: true, componentStack });
  }

  reset = () => this.setState({ failure: undefined });

  /** A build that cannot start anew draws anew. */
  restart = () => void restartApp().catch(this.reset);

  override render() {
    const { failure } = this.state;
    return failure ? (
      <Crashed failure={failure} retry={this.reset} restart={this.restart} />
    ) : (
      this.props.children
    );
  }
}

function Crashed({ failure, retry, restart }: CrashActions & { failure: unknown }) {
  const page = useUnstableGlobalHref();
  // The stack is gone with the broken page, and the router's own idea of the page soon after.
  const [brokenPage] = useState(page);

  async function tryAgain() {
    if (await reloadLostCode(failure, brokenPage)) return;
    // What broke the page may be an answer that lies among them.
    queryClient.removeQueries();
    reopenPage(brokenPage as Href);
    retry();
  }
  return <CrashScreenGuard retry={() => void tryAgain()} restart={restart} />;
}
