import type { LoadLoginService } from './loginService.types';

export const loadLoginService: LoadLoginService | null = async () => {
  // Only in this form is the sandbox's code left out of other builds: no import, no early return.
  if (process.env.EXPO_PUBLIC_SANDBOX === '1') {
    const { SandboxLogin } = require('./SandboxLogin') as typeof import('./SandboxLogin');
    return SandboxLogin;
  }
  return (await import('./PrivyLogin')).PrivyLogin;
};
