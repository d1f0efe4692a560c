/** How far the drawing of an asset has come. One object until that changes. */
export type AssetIconState =
  | { readonly status: 'loading' | 'unlisted' | 'failed' }
  | { readonly status: 'ready'; readonly xml: string };

export const ICON_LOADING: AssetIconState = Object.freeze({ status: 'loading' });
/** There is none. */
export const ICON_UNLISTED: AssetIconState = Object.freeze({ status: 'unlisted' });
/** For the rest of this run of the app. */
export const ICON_FAILED: AssetIconState = Object.freeze({ status: 'failed' });

export const iconState = (xml: string | null): AssetIconState =>
  xml === null ? ICON_FAILED : Object.freeze({ status: 'ready', xml });
