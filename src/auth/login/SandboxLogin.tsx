import { useState, type ReactNode } from 'react';
import { useStore } from 'zustand';
import { LoginContext } from './loginAdapter';
import { createSandboxLogin } from './sandboxLoginClient';

export function SandboxLogin({ children }: { children: ReactNode }) {
  const [{ store, calls, getProvider }] = useState(createSandboxLogin);
  const { ready, session } = useStore(store);
  const wallets = session?.wallets.map((address) => ({ address, getProvider })) ?? [];

  return (
    <LoginContext value={{ ...calls, ready, user: session?.user ?? null, wallets }}>
      {children}
    </LoginContext>
  );
}
