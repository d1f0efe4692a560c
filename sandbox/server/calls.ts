import type { AnswerTo, BodyOf, PathOf } from '@contract/backend';
import type { Addr } from '@contract/notation';
import { TrieRouter } from 'hono/router/trie-router';
import type { BackendUser } from '../backend/users';
import type { Person } from '../login/logins';
import type { World } from '../world';
import { checkBody, type BodyCheck } from './fields';
import type { Incoming } from './incoming';
import { Refusal } from './reply';

/** One call, with what it needs to be answered. */
export class Call<Body = unknown, Path = unknown> {
  readonly now: number;
  readonly body: Body;

  constructor(
    readonly world: World,
    readonly incoming: Incoming,
    readonly path: Path,
  ) {
    this.now = world.now();
    this.body = (incoming.body ?? {}) as Body;
  }

  /** Who is signed in at the login service. */
  person(): Person {
    return this.world.logins.signedIn(this.incoming.token) ?? signInAgain();
  }

  /** Who calls the backend; null without a token that it takes. */
  peekUser(): BackendUser | null {
    return this.world.users.byToken(this.incoming.token, this.world.logins);
  }

  user(): BackendUser {
    return this.peekUser() ?? signInAgain();
  }

  wallet(): Addr {
    const { wallet } = this.user();
    if (!wallet) throw new Refusal(403, 'FORBIDDEN', 'Link your wallet first.');
    return wallet;
  }
}

function signInAgain(): never {
  throw new Refusal(401, 'UNAUTHORIZED', 'Sign in again.');
}

type Method<PathItem> = keyof PathItem & ('get' | 'put' | 'post' | 'patch' | 'delete');

interface Entry {
  check: BodyCheck<object> | null;
  answer: (call: Call) => unknown;
}

/** The REST calls of one peer, each typed by the contract. */
export class Calls<Paths> {
  private readonly router = new TrieRouter<Entry>();

  /** `check` reads the body; null for calls without one. */
  on<Path extends keyof Paths & string, M extends Method<Paths[Path]>>(
    method: M,
    path: Path,
    check: BodyOf<Paths[Path][M]> extends undefined ? null : BodyCheck<BodyOf<Paths[Path][M]>>,
    answer: (
      call: Call<BodyOf<Paths[Path][M]>, PathOf<Paths[Path][M]>>,
    ) => AnswerTo<Paths[Path][M]>,
  ) {
    this.router.add(method.toUpperCase(), path.replace(/\{(\w+)\}/g, ':$1'), {
      check: check as Entry['check'],
      answer: answer as Entry['answer'],
    });
  }

  /** Undefined when there is no such call. */
  answer(world: World, incoming: Incoming): unknown {
    const [matches] = this.router.match(incoming.method, incoming.path);
    const [entry, params = {}] = matches[0] ?? [];
    if (!entry) return undefined;
    if (entry.check) checkBody(incoming.body, entry.check);
    const path = Object.fromEntries(
      Object.entries(params).map(([name, value]) => [name, decodeURIComponent(`${value}`)]),
    );
    return entry.answer(new Call(world, incoming, path));
  }
}
