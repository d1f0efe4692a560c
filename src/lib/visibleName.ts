/** Signs that nobody sees. Some of them turn or break the text around them. */
const UNSEEN = /[\p{Cc}\p{Zl}\p{Zp}\p{Default_Ignorable_Code_Point}]/gu;

/** A name that a stranger has chosen. Left out, an unseen sign would make it the name of another. */
export const visibleName = (name: string): string => name.replace(UNSEEN, '?');
