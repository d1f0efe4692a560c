import type { LoadLoginService } from './loginService.types';

/** The login service has no client for browsers: there only the sandbox's own exists. */
export const loadLoginService: LoadLoginService | null =
  process.env.EXPO_PUBLIC_SANDBOX === '1'
    ? async () => (await import('./SandboxLogin')).SandboxLogin
    : null;
