/** Letters that do not fall apart into a plain one and its mark. */
const PLAIN: Readonly<Record<string, string>> = { đ: 'd', Đ: 'D', ı: 'i' };

/** A name as somebody types it in a hurry: without accents, capitals, blanks and punctuation. */
export const foldQuery = (text: string): string =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036F]/g, '')
    .replace(/[đĐı]/g, (letter) => PLAIN[letter]!)
    .toLowerCase()
    .replace(/[\s\-_.&,'’·]/g, '');
