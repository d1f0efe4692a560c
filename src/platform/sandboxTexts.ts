import type { ReactNode, Ref } from 'react';
import { PixelRatio, StyleSheet, Text, TextInput, type TextProps } from 'react-native';
import { sandboxTextSize } from '@/settings/sandboxOrigin';

/** How a browser draws one of the two. */
interface Drawing {
  render: (props: TextProps, ref: Ref<unknown>) => ReactNode;
}

/** Has a browser draw all texts as Android does where they are set to be larger. */
export function enlargeTexts(): void {
  const size = sandboxTextSize();
  if (size === 1) return;
  PixelRatio.getFontScale = () => size;
  for (const drawing of [Text, TextInput] as unknown as Drawing[]) {
    const { render } = drawing;
    drawing.render = (props, ref) => render(enlarged(props, size), ref);
  }
  const changes = { subtree: true, childList: true, characterData: true };
  new MutationObserver(shrinkToFit).observe(document, changes);
}

/** Each grows up to its own bound, and none gives way in a row unless it is told to. */
function enlarged({ style, adjustsFontSizeToFit, ...props }: TextProps, size: number) {
  const now = StyleSheet.flatten(style) ?? {};
  const by =
    props.allowFontScaling === false ? 1 : Math.min(size, props.maxFontSizeMultiplier || size);
  const large: Record<string, unknown> = {};
  for (const name of ['fontSize', 'lineHeight', 'letterSpacing'] as const) {
    if (now[name] !== undefined) large[name] = now[name] * by;
  }
  if (adjustsFontSizeToFit) large.fontSize = `calc(${large.fontSize}px * var(--fit, 1))`;
  if (now.flex || now.flexShrink) large.minWidth = now.minWidth ?? 0;
  else Object.assign(large, { flexShrink: 0, maxWidth: now.maxWidth ?? '100%' });
  const dataSet = adjustsFontSizeToFit ? { fits: true } : undefined;
  return { ...props, dataSet, style: [style, large] as TextProps['style'] };
}

function shrinkToFit() {
  const texts = Array.from(document.querySelectorAll<HTMLElement>('[data-fits]'));
  for (const { style } of texts) style.setProperty('--fit', '1');
  // A point less: what is too wide by half a one counts as fitting.
  const shares = texts.map(({ clientWidth, scrollWidth }) => (clientWidth - 1) / scrollWidth);
  texts.forEach(({ style }, at) => style.setProperty('--fit', `${Math.max(0.2, shares[at]!)}`));
}
