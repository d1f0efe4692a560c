import { useUnstableGlobalHref, type Href } from 'expo-router';
import { Component, useState, type ErrorInfo, type ReactNode } from 'react';
import { reportError } from '@/core/reports/reports';
import { restartApp } from '@/platform/restartApp';
import { CrashScreenGuard } from './CrashScreenGuard';
import type { CrashActions } from './crashTexts';
import { reopenPage } from './pageToReopen';

/** Catches what breaks while drawing, and offers the way back into the app. */
export class ErrorBoundary extends Component<{ children: ReactNode }, { broken: boolean }> {
  override state = { broken: false };

  static getDerivedStateFromError() {
    return { broken: true };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    reportError('render', error, { fatal: true, componentStack });
  }

  reset = () => this.setState({ broken: false });

  /** A build that cannot start anew draws anew. */
  restart = () => void restartApp().catch(this.reset);

  override render() {
    return this.state.broken ? (
      <Crashed retry={this.reset} restart={this.restart} />
    ) : (
      this.props.children
    );
  }
}

function Crashed({ retry, restart }: CrashActions) {
  const page = useUnstableGlobalHref();
  // The stack is gone with the broken page, and the router's own idea of the page soon after.
  const [brokenPage] = useState(page as Href);

  return (
    <CrashScreenGuard
      retry={() => {
        reopenPage(brokenPage);
        retry();
      }}
      restart={restart}
    />
  );
}
