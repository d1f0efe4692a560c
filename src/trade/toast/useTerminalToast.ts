import { useEffect, useRef, useState } from 'react';
import { sessionWatch } from '@/core/intentSession';
import { useToast } from '@/ui/notices/toast';
import { isSheetOpen } from '@/ui/openSheets';
import { useStableCallback } from '@/ui/useStableCallback';
import { useScreenFocusGate } from '@/venue/screen/useScreenFocusGate';
import { createTerminalToast, type Say, type TerminalToastSource } from './createTerminalToast';

/** Longer than on the terminal: whoever has gone on reads something else. */
const ELSEWHERE_MS = 6000;

/** What comes of a tap is also read by those who have left the terminal since. */
export function useTerminalToast(): TerminalToastSource {
  const gate = useScreenFocusGate();
  const [toast] = useState(createTerminalToast);
  const [isSameUser] = useState(sessionWatch);
  const isGone = useRef(false);
  useEffect(() => {
    isGone.current = false;
    return () => {
      isGone.current = true;
      toast.end();
    };
  }, [toast]);

  const say = useStableCallback<Parameters<Say>, void>((kind, text, about) => {
    // Beneath a sheet nobody would read it.
    const isCovered = kind !== 'ok' && isSheetOpen();
    if (gate.current && !isGone.current && !isCovered) toast.say(kind, text);
    else if (isSameUser()) {
      const durationMs = ELSEWHERE_MS;
      useToast.getState().show(text, { title: about, placement: 'top', durationMs });
    }
  });
  return { ...toast, say };
}
