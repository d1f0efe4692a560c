import { Component } from 'react';
import { reportError } from '@/core/reports/reports';
import { CrashScreen } from './CrashScreen';
import type { CrashActions } from './crashTexts';
import { PlainCrashScreen } from './PlainCrashScreen';

/** What broke the app may break its crash screen too: the plain one needs nothing of ours. */
export class CrashScreenGuard extends Component<CrashActions, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown) {
    reportError('render', error, { fatal: false });
  }

  override render() {
    const Screen = this.state.failed ? PlainCrashScreen : CrashScreen;
    return <Screen retry={this.props.retry} restart={this.props.restart} />;
  }
}
