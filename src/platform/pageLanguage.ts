/** On the phone no page says which language it is in. */
export const namePageLanguage = (_code: string): void => {};
