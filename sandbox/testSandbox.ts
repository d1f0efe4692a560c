import { expect } from 'vitest';
import type { controlPaths } from './server/controlPaths';
import { startSandbox, type SandboxOptions } from './start';
import { Trader } from './trader';

const START = Date.UTC(2026, 0, 10, 12, 45);

/** For tests: a sandbox whose clock is turned by hand, and people who are signed in. */
export async function openTestSandbox(options: SandboxOptions = {}) {
  const clock = { now: START };
  const printed: string[] = [];
  const sandbox = await startSandbox({
    now: () => clock.now,
    isTicking: false,
    print: (line) => printed.push(line),
    ...options,
  });

  async function control<Path extends keyof controlPaths>(path: Path, body: object) {
    const response = await fetch(sandbox.controlOrigin + path, {
      method: 'POST',
      body: JSON.stringify(body),
    });
    expect(response.status).toBe(200);
    return response.json();
  }

  return {
    sandbox,
    clock,
    printed,
    control,
    /** A new world at the first one’s time: no test sees what another has done. */
    async startAnew() {
      clock.now = START;
      await control('/control/reset', {});
    },
    /** With an approved key and builder fee. */
    async openTrader(email: string) {
      const opened = new Trader(sandbox.origin, email, () => clock.now);
      await opened.signIn();
      await opened.approveAgent();
      await opened.approveBuilderFee();
      return opened;
    },
    wait(ms: number) {
      clock.now += ms;
      sandbox.tick();
    },
  };
}
