import type { en } from './en/tables';
import type { Translate } from './keys';

type Qel = typeof en.qel;

/** What varies in the keys that begin and end like this. */
type Part<
  Key,
  Start extends string,
  End extends string = '',
> = Key extends `${Start}${infer Varies}${End}` ? Varies : never;

export type BboOption = 'counterparty1' | 'counterparty5' | 'queue1' | 'queue5';
export type ExplainedTopic = Part<keyof Qel['orderForm'], '', 'ExplainTitle'>;
export type BuiltInRelease = keyof Qel['whatsNew']['releases'];

export const bboOptionKey = (option: BboOption) => `qel:orderForm.${option}` as const;
export const explainTitleKey = (topic: ExplainedTopic) =>
  `qel:orderForm.${topic}ExplainTitle` as const;
export const explainBodyKey = (topic: ExplainedTopic) =>
  `qel:orderForm.${topic}ExplainBody` as const;
export const releaseTitleKey = (id: BuiltInRelease) => `qel:whatsNew.releases.${id}.title` as const;

/** The only texts that come as lists. */
export function releaseItems(id: BuiltInRelease, translate: Translate): readonly string[] {
  const lookUp = translate as unknown as (key: string, options: object) => readonly string[];
  return lookUp(`qel:whatsNew.releases.${id}.items`, { returnObjects: true });
}
