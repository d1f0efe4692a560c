/** Signs that nobody sees. Some of them turn or break the text around them. */
const UNSEEN =
  /[\u0000-\u001F\u007F-\u009F\u00AD\u061C\u200B-\u200F\u2028-\u202E\u2060-\u206F\uFEFF]/g;

/** A name that a stranger has chosen. Left out, an unseen sign would make it the name of another. */
export const visibleName = (name: string): string => name.replace(UNSEEN, '?');
