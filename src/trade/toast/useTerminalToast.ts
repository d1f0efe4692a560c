import { useEffect, useState } from 'react';
import { createTerminalToast, type TerminalToastSource } from './createTerminalToast';

export function useTerminalToast(): TerminalToastSource {
  const [toast] = useState(createTerminalToast);
  useEffect(() => toast.end, [toast]);
  return toast;
}
