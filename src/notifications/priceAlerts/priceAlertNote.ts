const NOTE_MAX_CHARS = 30;

/** Cut by characters: an emoji counts as one, and is never halved. */
export const clampNote = (text: string): string => [...text].slice(0, NOTE_MAX_CHARS).join('');

export const noteCounterText = (text: string): string => `${[...text].length}/${NOTE_MAX_CHARS}`;
