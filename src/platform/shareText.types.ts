/** Lets the user choose where to send a text. Answers whether it was copied, for want of a choice. */
export type ShareText = (text: string) => Promise<'offered' | 'copied' | 'failed'>;
