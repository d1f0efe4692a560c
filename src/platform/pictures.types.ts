import type { View } from 'react-native';

export interface Pictures {
  /**
   * The address of a PNG that looks like the view. The view needs `collapsable={false}`: a phone
   * would otherwise draw it as a part of another one.
   */
  take(view: View): Promise<string>;
  /** "unseen": the device keeps it without a word of ours, as a browser does with a download. */
  save(picture: string): Promise<'saved' | 'unseen' | 'refused'>;
  /** Hands it to another app. Ends well also when the user changes their mind. */
  share(picture: string): Promise<void>;
}
