import type { InfoReadOptions, PostInfo } from '../connection/infoReads';
import type { InfoRequest } from '../connection/requestWeight';

type Ask<Answer> = (
  request: InfoRequest,
  options?: InfoReadOptions,
  /** Names the read in the error of a bad status. */
  what?: string,
) => Promise<Answer>;

/** A read that needs to know no more than whose it is. */
export type UserRead<T> = (user: string, options?: InfoReadOptions) => Promise<T>;

export interface AccountInfo {
  /** The whole answer, its status being good. */
  askAccount: Ask<Response>;
  /** The answer's JSON, unchecked. */
  postAccountInfo: Ask<unknown>;
  userRead<T>(
    type: string,
    parse: (answer: unknown, user: string) => T,
    what?: string,
  ): UserRead<T>;
}

/** Reads of the information endpoint of one network. */
export function createAccountInfo(postInfoBounded: PostInfo, url: string): AccountInfo {
  const askAccount: AccountInfo['askAccount'] = async (request, options, what = 'account info') => {
    const response = await postInfoBounded(url, request, options);
    if (!response.ok) throw new Error(`${what} ${response.status}`);
    return response;
  };
  const postAccountInfo: AccountInfo['postAccountInfo'] = async (...question) =>
    (await askAccount(...question)).json();
  return {
    askAccount,
    postAccountInfo,
    userRead: (type, parse, what) => async (user, options) =>
      parse(await postAccountInfo({ type, user }, options, what), user),
  };
}
