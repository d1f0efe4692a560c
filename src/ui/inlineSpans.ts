export interface TextSpan {
  text: string;
  /** "accent" stood between `<a>` and `</a>`, "text" between `<b>` and `</b>`. */
  tone: 'plain' | 'accent' | 'text';
}

/** Splits a text at its marks. What is no complete mark stays as it was written. */
export function inlineSpans(text: string): TextSpan[] {
  const spans: TextSpan[] = [];
  const addPlain = (part: string) => part && spans.push({ text: part, tone: 'plain' });
  let end = 0;
  for (const mark of text.matchAll(/<([ab])>([^]*?)<\/\1>/g)) {
    addPlain(text.slice(end, mark.index));
    spans.push({ text: mark[2]!, tone: mark[1] === 'a' ? 'accent' : 'text' });
    end = mark.index + mark[0].length;
  }
  addPlain(text.slice(end));
  return spans;
}
