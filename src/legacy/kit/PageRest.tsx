import type { ReactNode } from 'react';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';
import { ScreenRest } from '@/venue/screen/ScreenRest';

/** What a page shows of the venue: while another page covers it, it stands still and asks nothing. */
export const PageRest = ({ children }: { children: ReactNode }) => (
  <ScreenHoldProvider>
    <ScreenRest>{children}</ScreenRest>
  </ScreenHoldProvider>
);
