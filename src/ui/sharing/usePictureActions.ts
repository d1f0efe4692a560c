import type { RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import { Linking, type View } from 'react-native';
import { tell } from '@/platform/dialogs';
import { pictures } from '@/platform/pictures';
import { useAction } from '../controls/useAction';

export interface PictureActions {
  /** One of them runs: the others wait. */
  busy: boolean;
  /** Runs an action of the caller's own in turn with these. */
  run: (action: () => Promise<unknown>) => void;
  /** @param done what is said of a picture that has come to the photos */
  save: (title: string, done: string) => void;
  /** To the other apps on the device. */
  share: (title: string) => void;
  /** For a link that nothing here opens, the picture is shared. */
  openLink: (url: string) => void;
}

/** What can be done with the picture of a view, one thing at a time. */
export function usePictureActions(card: RefObject<View | null>): PictureActions {
  const { t } = useTranslation('qel');
  const { busy, run } = useAction((action: () => Promise<unknown>) => action());
  const say = (title: string, message: string) =>
    void tell({ title, message, button: t('orderForm.ok') });

  const sayFailed = (title: string) => say(title, t('pnl.cardRenderFailed'));
  const offer = (title: string, picture: string) =>
    pictures.share(picture).catch(() => sayFailed(title));

  const take = async () => (card.current ? pictures.take(card.current).catch(() => null) : null);
  const takeOrSay = async (title: string) => {
    const picture = await take();
    if (!picture) sayFailed(title);
    return picture;
  };

  return {
    busy,
    run: (action) => void run(action),
    save: (title, done) =>
      void run(async () => {
        const picture = await takeOrSay(title);
        if (!picture) return;
        const outcome = await pictures.save(picture).catch(() => null);
        if (outcome === 'saved') say(t('pnl.savedTitle'), done);
        else if (outcome === 'refused') say(title, t('pnl.allowPhotoAccess'));
        // No photo library, or no room in it: the user may keep it elsewhere.
        else if (outcome === null) await offer(title, picture);
      }),
    share: (title) =>
      void run(async () => {
        const picture = await takeOrSay(title);
        if (picture) await offer(title, picture);
      }),
    openLink: (url) =>
      void run(async () => {
        try {
          await Linking.openURL(url);
        } catch {
          const picture = await take();
          if (picture) await pictures.share(picture);
        }
      }),
  };
}
