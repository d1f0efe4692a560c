import type { Page } from '@playwright/test';
import type { Fault } from '../sandbox/server/faults';
import type { Sandbox } from '../sandbox/start';
import { Trader } from '../sandbox/trader';
import { expect, test as base } from './fixtures';
import { signIn } from './signIn';

/** A person at the trade tab, and what the venue knows of them. */
class Desk {
  /** Everything the screen has said in passing: a toast may be gone before a test looks. */
  readonly told: string[] = [];
  private address = '';

  constructor(
    readonly page: Page,
    private readonly sandbox: Sandbox,
  ) {}

  async open(openApp: (path?: string) => Promise<void>, email: string) {
    await this.page.exposeFunction('noteTold', (text: string) => {
      this.told.push(text.split('\n').at(-1)!); // an icon stands before it
    });
    await this.page.addInitScript(() => {
      let last = '';
      new MutationObserver(() => {
        const regions = Array.from(document.querySelectorAll<HTMLElement>('[aria-live]'));
        const text = regions.map((region) => region.innerText.trim()).join('');
        if (text && text !== last) {
          void (window as never as { noteTold(text: string): void }).noteTold(text);
        }
        last = text;
      }).observe(document, { subtree: true, childList: true, characterData: true });
    });
    await openApp('/');
    await signIn(this.page, email);
    const trader = new Trader(this.sandbox.origin, email);
    await trader.signIn();
    this.address = trader.address;
    await this.tab('Trade').click();
  }

  tab = (name: string) => this.page.getByRole('tab', { name });
  button = (name: string | RegExp) => this.page.getByRole('button', { name, exact: true });
  box = (name: string) => this.page.getByRole('textbox', { name, exact: true });
  check = (name: string) => this.page.getByRole('checkbox', { name });
  heading = (name: string) => this.page.getByRole('heading', { name });
  inDialog = (name: string | RegExp) => this.page.getByRole('dialog').getByRole('button', { name });

  hears = (text: string | RegExp) =>
    expect.poll(() => this.told).toContainEqual(expect.stringMatching(text));

  async chooseType(from: string, to: string) {
    await this.button(from).click();
    await this.page.getByRole('radio', { name: to }).click();
    await expect(this.button(to)).toBeVisible();
  }

  get venue() {
    return this.sandbox.world.venue;
  }

  price = (coin = 'BTC') => Number(this.venue.figures(coin, Date.now())!.midPx);
  /** A whole price, by so many percent away from the market. */
  away = (percent: number) => String(Math.round(this.price() * (1 + percent / 100)));
  move = (mid: string, coin = 'BTC') => this.venue.setMarket(coin, { mid }, Date.now());
  /** The device may trade. */
  hasKey = () => this.venue.agents(this.address, Date.now()).length > 0;
  orders = () => this.venue.orders(this.address);
  fail = (fault: Omit<Fault, 'on'>) => this.sandbox.world.faults.add({ on: 'venue', ...fault });
  end = (fault: number) => this.sandbox.world.faults.end(fault);
}

export const test = base.extend<{ email: string; desk: Desk }>({
  email: ['ann@example.org', { option: true }],
  desk: async ({ page, sandbox, openApp, email }, provide) => {
    const desk = new Desk(page, sandbox);
    await desk.open(openApp, email);
    await provide(desk);
  },
});

export { expect };
