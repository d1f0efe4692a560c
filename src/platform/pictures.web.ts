import type { Pictures } from './pictures.types';

/** As sharp as on a phone, whatever the screen. */
const PIXELS_PER_POINT = 3;
const FILE_NAME = 'vorlo.png';

export const pictures: Pictures = {
  async take(view) {
    const { toPng } = await import('html-to-image');
    // In a browser a view is its element.
    return toPng(view as unknown as HTMLElement, { pixelRatio: PIXELS_PER_POINT });
  },
  async save(picture) {
    download(picture);
    return 'unseen';
  },
  async share(picture) {
    const blob = await (await fetch(picture)).blob();
    const files = [new File([blob], FILE_NAME, { type: blob.type })];
    if (!navigator.canShare?.({ files })) return download(picture);
    await navigator.share({ files }).catch((failure: unknown) => {
      const isChangeOfMind = failure instanceof DOMException && failure.name === 'AbortError';
      if (!isChangeOfMind) download(picture);
    });
  },
};

function download(picture: string): void {
  const link = document.createElement('a');
  link.href = picture;
  link.download = FILE_NAME;
  link.click();
}
