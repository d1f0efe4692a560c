import { plainI } from '@/lib/plainI';

const LINK_CODE = /\/i\/([A-Za-z0-9]{2,32})(?![A-Za-z0-9])/;
const OTHERS = /[^A-Za-z0-9]/g;

const referralLinkCode = (text: string): string | undefined => LINK_CODE.exec(text)?.[1];

/** What is sent for a typed code or a pasted link. */
export const normalizeReferralCode = (text: string): string =>
  (referralLinkCode(text) ?? plainI(text)).replace(OTHERS, '').toUpperCase();

/** What the box shows: a code as it was typed, a link as its code. */
export const referralCodeDisplay = (text: string): string =>
  referralLinkCode(text)?.toUpperCase() ?? plainI(text).replace(OTHERS, '');
