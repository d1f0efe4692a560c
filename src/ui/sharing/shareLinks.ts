/** Opens a message in Telegram; the user chooses to whom. */
export const telegramShareUrl = (text: string, link: string): string =>
  `https://t.me/share/url?url=${encodeURIComponent(link)}&text=${encodeURIComponent(text)}`;

/** Opens a post on X, ready to be sent. */
export const xShareUrl = (text: string, link: string): string =>
  `https://x.com/intent/tweet?text=${encodeURIComponent(text)}&url=${encodeURIComponent(link)}`;

/** Opens a message in LINE; the user chooses to whom. */
export const lineShareUrl = (text: string): string =>
  `https://line.me/R/share?text=${encodeURIComponent(text)}`;

/** Whoever has this name on X. */
export const xProfileUrl = (handle: string): string =>
  `https://x.com/${encodeURIComponent(handle)}`;
