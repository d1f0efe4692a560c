import { isRecord } from '@/lib/record';
import { diffTypedData } from './typedDataDiff';
import { EIP712_DOMAIN_FIELDS } from './typedDocuments';

export class TypedDataMismatchError extends Error {
  override name = 'TypedDataMismatchError';

  constructor(
    /** The venue action that the document stands for, or "depositPermit". */
    readonly flow: string,
    readonly mismatches: readonly string[],
  ) {
    super(
      `Refusing to sign ${flow}: the document does not match this app's intent (${mismatches.join('; ')}).`,
    );
  }
}

const validated = new WeakSet<object>();

/** True only for the very documents that passed a validator, never for a copy of one. */
export const isValidatedTypedData = (value: unknown): value is object =>
  isRecord(value) && validated.has(value);

/** For the validators of this folder: from here on the main wallet will sign this document. */
export function brandTypedData<Document extends object>(document: Document): Document {
  freezeDeep(document);
  validated.add(document);
  return document;
}

/** The last step for a document that somebody else prepared. */
export function guard<Document extends object>(
  flow: string,
  expected: object,
  offered: Document,
): Document {
  const mismatches = diffTypedData(expected, offered);
  if (mismatches.length > 0) throw new TypedDataMismatchError(flow, mismatches);
  return brandTypedData(offered);
}

/**
 * The text that a wallet is asked to sign. A text, because wallet libraries edit the document that
 * they are given, and this one is frozen. Some of them sign with an empty domain when its fields
 * are not listed.
 */
export function typedDataText(document: unknown): string {
  if (!isValidatedTypedData(document)) {
    throw new Error("Refusing to sign: typed data was not validated against this app's intent.");
  }
  const { types } = document as { types?: object };
  return JSON.stringify({
    ...document,
    types: { EIP712Domain: EIP712_DOMAIN_FIELDS, ...types },
  });
}

function freezeDeep(value: object): void {
  Object.freeze(value);
  for (const inner of Object.values(value)) {
    if (typeof inner === 'object' && inner !== null) freezeDeep(inner);
  }
}
