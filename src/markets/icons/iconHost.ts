import { createIconHost } from './createIconHost';
import { fetchManifestText, fetchSvgText, iconSvgUrl } from './iconDownloads';

/** The app's one view of the product site's icons. */
export const {
  ensureAssetIcon,
  ensureIconManifest,
  peekAssetIconState,
  peekMarketTags,
  subscribeAssetIconHost,
} = createIconHost({
  fetchManifestText,
  fetchSvg: (name, hash) => fetchSvgText(iconSvgUrl(name, hash)),
});
