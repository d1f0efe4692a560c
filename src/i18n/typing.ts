import 'i18next';
import type { DefaultNamespace, Namespace } from 'i18next';
import type { KeyWithValues, KeyWithoutValues, TextNamespace, ValuesOf } from './keys';

/** The namespace that serves keys without a prefix. Bindings to a part of one are not in use. */
type Bound<Ns, KPrefix> = [KPrefix] extends [undefined]
  ? Ns extends readonly [infer First extends TextNamespace, ...unknown[]]
    ? First
    : Ns & TextNamespace
  : never;

declare module 'i18next' {
  interface CustomTypeOptions {
    defaultNS: 'common';
    strictKeyChecks: true;
    /** Empty for the library, whose own types let a forgotten value pass. */
    resources: Record<TextNamespace, Record<never, never>>;
  }

  interface TFunction<Ns extends Namespace = DefaultNamespace, KPrefix = undefined> {
    (key: KeyWithoutValues<Bound<Ns, KPrefix>>): string;
    <Key extends KeyWithValues<Bound<Ns, KPrefix>>>(
      key: Key,
      values: ValuesOf<Bound<Ns, KPrefix>, Key>,
    ): string;
  }
}
