import type { Locator, Page } from '@playwright/test';
import { expect, follow, keepOnDevice, test as base } from './fixtures';
import { signIn } from './signIn';

/** A person at the trade tab. */
export class Desk {
  /** Everything the screen has said in passing: a toast may be gone before a test looks. */
  readonly told: string[] = [];

  constructor(readonly page: Page) {}

  async open(openApp: (path?: string) => Promise<void>, email: string) {
    await this.listen();
    // Has been asked about notifications before: the question would stand before what is tested.
    await keepOnDevice(this.page, {
      'vorlo.pushAsk.order.v1': 'asked',
      'vorlo.pushAsk.deposit.v1': 'asked',
    });
    await openApp('/');
    await signIn(this.page, email);
    await this.tab('Trade').click();
  }

  /** From the next page that is loaded on. */
  async listen() {
    await this.page.exposeFunction('noteTold', (text: string) => {
      this.told.push(text.split('\n').at(-1)!); // an icon stands before it
    });
    await this.page.addInitScript(() => {
      const test = window as never as { noteTold(text: string): void };
      let last = new Set<string>();
      new MutationObserver(() => {
        const regions = Array.from(document.querySelectorAll<HTMLElement>('[aria-live]'));
        // Two may speak at once, and an open sheet repeats what stands behind it.
        const texts = new Set(regions.map((region) => region.innerText.trim()).filter(Boolean));
        for (const text of texts) if (!last.has(text)) test.noteTold(text);
        last = texts;
      }).observe(document, { subtree: true, childList: true, characterData: true });
    });
  }

  tab = (name: string) => this.page.getByRole('tab', { name });
  button = (name: string | RegExp) => this.page.getByRole('button', { name, exact: true });
  box = (name: string | RegExp) => this.page.getByRole('textbox', { name, exact: true });
  check = (name: string) => this.page.getByRole('checkbox', { name });
  heading = (name: string) => this.page.getByRole('heading', { name });
  inDialog = (name: string | RegExp) => this.page.getByRole('dialog').getByRole('button', { name });

  /** A button on the card of a position. */
  onCard = (pair: string, name: string | RegExp) =>
    this.page.getByRole('group', { name: pair, exact: true }).getByRole('button', { name });

  /** The same button of each position or order, which names it. */
  ofEach = (name: string) =>
    this.page.getByRole('button', { name: new RegExp(`^${name} \\S+USDC`) });

  /** Opens the list of all markets by the name of the one shown. */
  openMarkets = () => this.page.getByRole('heading').getByRole('button').click();
  /** A market in that list, and its star. */
  market = (coin: string) => this.inDialog(new RegExp(`^${coin}/USDC$`));
  star = (coin: string) =>
    this.page.getByRole('checkbox', { name: `Favorites: ${coin}/USDC`, exact: true });

  follow = follow;

  hears = (text: string | RegExp) =>
    expect.poll(() => this.told).toContainEqual(expect.stringMatching(text));

  /** Draws the knob of a slide along its track; all the way, unless told otherwise. */
  async slide(share = 1) {
    await expect(this.button('Confirm')).toBeEnabled();
    await this.button('Confirm').hover(); // it may be on its way back
    const knob = (await this.button('Confirm').boundingBox())!;
    const x = knob.x + knob.width / 2;
    const y = knob.y + knob.height / 2;
    const way = (this.page.viewportSize()!.width - 2 * x) * share;
    const { mouse } = this.page;
    await mouse.move(x, y);
    await mouse.down();
    for (const step of [0.1, 0.5, 0.9, 1]) await mouse.move(x + way * step, y);
    if (share === 1) await mouse.up();
  }

  /** A finger rests on it for as long as it takes. */
  async hold(row: Locator, until: () => Promise<void>) {
    await row.hover();
    await this.page.mouse.down();
    await until();
    await this.page.mouse.up();
  }

  /** Draws a finger across the page, to the left with a negative distance. */
  async swipe(by: number, y = 500) {
    const touch = await this.page.context().newCDPSession(this.page);
    const send = (type: string, touchPoints: { x: number; y: number }[]) =>
      touch.send('Input.dispatchTouchEvent', { type, touchPoints } as never);
    const from = by > 0 ? 40 : 350;
    await send('touchStart', [{ x: from, y }]);
    for (let step = 1; step <= 15; step++) {
      await send('touchMove', [{ x: from + (by * step) / 15, y }]);
    }
    await send('touchEnd', []);
  }

  /** At the Earn page: lends USDC. The history of Earn is open then. */
  async lend(usdc: string) {
    await this.button('USDC Flexible').click();
    await expect(this.page.getByText(/^Available \d/)).toBeVisible();
    await this.box('Amount').fill(usdc);
    await this.inDialog('Subscribe').last().click();
  }

  /** The same of USDC that is taken back: an amount, or "all". */
  async takeBack(usdc: string) {
    await this.button('USDC Flexible').click();
    await this.inDialog('Redeem').first().click();
    if (usdc === 'all') await this.inDialog('Max').click();
    else await this.box('Amount').fill(usdc);
    await this.inDialog('Redeem').last().click();
  }

  async chooseType(from: string, to: string) {
    await this.choose(from, to);
    await expect(this.button(to)).toBeVisible();
  }

  /** In the list that a button opens. Until that has gone it takes the focus from every other tap. */
  async choose(button: string, choice: string) {
    await this.button(button).click();
    await this.page.getByRole('dialog').getByRole('radio', { name: choice }).click();
    await expect(this.page.getByRole('dialog')).toHaveCount(0);
  }
}

export const test = base.extend<{ desk: Desk }>({
  desk: async ({ page, openApp, email }, provide) => {
    const desk = new Desk(page);
    await desk.open(openApp, email);
    await provide(desk);
  },
});

export { expect };
