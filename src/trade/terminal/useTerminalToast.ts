import { useEffect, useState } from 'react';
import { createTerminalToast, type TerminalToastSource } from './terminalToast';

export function useTerminalToast(): TerminalToastSource {
  const [toast] = useState(createTerminalToast);
  useEffect(() => toast.end, [toast]);
  return toast;
}
