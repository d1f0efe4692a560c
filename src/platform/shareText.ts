import { Share } from 'react-native';
import { copyText } from './clipboard';
import type { ShareText } from './shareText.types';

export const shareText: ShareText = (text) =>
  Share.share({ message: text }).then(
    () => 'offered',
    async () => ((await copyText(text)) ? 'copied' : 'failed'),
  );
