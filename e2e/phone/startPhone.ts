import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { createContext, Script } from 'node:vm';
import type { Sandbox } from '../../sandbox/start';
import { Device } from './device';
import type { PhoneContext } from './nativeSide.types';
import { Phone } from './phone';
import { sandboxNetwork } from './sandboxNetwork';

interface PhoneSetting {
  /** The link that the app is opened with. */
  link?: string;
  language?: string;
  /** One that was in use before still has what the app has kept there. */
  device?: Device;
  /** Without one there is no network. */
  sandbox?: Sandbox;
}

/** Starts a build for Android without a phone. */
export function startPhone(
  build: string,
  { link, language = 'en-US', device = new Device(), sandbox }: PhoneSetting = {},
): Phone {
  const context = createContext({ device }) as PhoneContext;
  run(context, 'e2e/phone/nativeSide.js');
  const { phone } = context;
  Object.assign(phone, { link: link ?? null, language });
  Object.assign(phone.modules, device.modules(context));
  if (sandbox) Object.assign(phone.modules, sandboxNetwork(sandbox, context));
  const bundles = join(build, '_expo/static/js/android');
  run(context, join(bundles, readdirSync(bundles)[0]!));
  phone.open();
  return new Phone(phone, device);
}

const run = (context: object, file: string) =>
  new Script(readFileSync(file, 'utf8'), { filename: file }).runInContext(context);
