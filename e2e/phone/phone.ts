import type { Device } from './device';
import type { NativeSide, ScreenNode } from './nativeSide.types';

const PATIENCE_MS = 60_000;
const LOOK_MS = 50;
/** Nobody taps at once, and a card that has just moved takes no tap. */
const READING_MS = 1_000;
/** A shorter one may be the begin of a scroll. */
const TAP_MS = 150;

/** An app on a phone, in the hands of a person. Its time passes as fast as this machine can. */
export class Phone {
  constructor(
    private readonly native: NativeSide,
    private readonly device: Device,
  ) {}

  get errors() {
    return this.native.errors;
  }
  get entries() {
    return this.native.entries;
  }

  /** Time passes until this text stands on the screen. */
  sees = (text: string) =>
    this.until(text, () => textsOf(this.native.screen).find((shown) => shown === text));

  async tap(name: string) {
    await this.until(name, () => this.enabled(name));
    await this.pass(READING_MS);
    const button = await this.until(name, () => this.enabled(name));
    const finger = { identifier: 0, pageX: 0, pageY: 0, target: button.tag };
    const send = (event: string, touches: object[]) =>
      this.native.touch(button, event, {
        ...finger,
        touches,
        changedTouches: [{ ...finger, timestamp: this.device.now }],
      });
    send('topTouchStart', [finger]);
    await this.pass(TAP_MS);
    send('topTouchEnd', []);
  }

  /** What a screen reader does where a tap is too little. */
  async activate(name: string) {
    const knob = await this.until(name, () => this.enabled(name));
    this.native.touch(knob, 'topAccessibilityAction', { actionName: 'activate' });
  }

  async type(name: string, text: string) {
    const box = await this.until(name, () => this.enabled(name));
    this.native.touch(box, 'topFocus', {});
    this.native.touch(box, 'topChange', { text, eventCount: 1 });
  }

  /** Time passes until this finds something. */
  private async until<Found>(name: string, find: () => Found | undefined): Promise<Found> {
    for (const end = this.device.now + PATIENCE_MS; this.device.now < end;) {
      const found = find();
      if (found) return found;
      await this.pass(LOOK_MS);
    }
    const shown = [...textsOf(this.native.screen), ...this.errors].join('\n');
    throw new Error(`The phone does not show ${name}, but:\n${shown}`);
  }

  private async pass(ms: number) {
    const end = this.device.now + ms;
    while (this.native.runNext(end)) {
      do await promisesDone();
      while (this.native.awaited > 0);
    }
    this.device.now = end;
  }

  /** The uppermost one, as pages and sheets lie over each other. */
  private enabled = (name: string) =>
    nodesIn(this.native.screen).findLast(
      ({ props, children }) =>
        props.accessible &&
        !props.accessibilityState?.disabled &&
        name === (props.accessibilityLabel ?? textsOf(children).join('')),
    );
}

const promisesDone = () => new Promise((done) => setImmediate(done));

const textsOf = (nodes: ScreenNode[]) => nodesIn(nodes).flatMap(({ props }) => props.text ?? []);

/** What a screen reader finds: no icons, and no page that is hidden. */
const nodesIn = (nodes: ScreenNode[]): ScreenNode[] =>
  nodes.filter(isShown).flatMap((node) => [node, ...nodesIn(node.children)]);

const isShown = ({ props }: ScreenNode) =>
  props.display !== 'none' && props.importantForAccessibility !== 'no-hide-descendants';
