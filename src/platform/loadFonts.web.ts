import { Asset } from 'expo-asset';
import type { LoadFonts } from './loadFonts.types';

/**
 * All in one sheet of their own. Expo writes its sheet anew with each font, and the browser then
 * fetches and reads again those that are in use: their texts are gone for as long.
 */
export const loadFonts: LoadFonts = async (files) => {
  const faces = Object.entries(files).map(([name, file]) => {
    const { uri } = Asset.fromModule(file as number);
    return `@font-face { font-family: "${name}"; src: url("${uri}"); }`;
  });
  const sheet = document.createElement('style');
  sheet.textContent = faces.join('\n');
  document.head.append(sheet);
  await Promise.all(Object.keys(files).map((name) => document.fonts.load(`1em "${name}"`)));
};
