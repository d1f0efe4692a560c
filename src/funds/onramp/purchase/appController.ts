import { peekFiatOnrampController, setFiatOnrampController } from './controllerSlot';
import { createFiatOnrampController, type FiatOnrampController } from './fiatOnrampController';

/** The one controller of the app, made when it is first needed. */
export function fiatOnrampController(): FiatOnrampController {
  const known = peekFiatOnrampController();
  if (known) return known;
  const made = createFiatOnrampController();
  setFiatOnrampController(made);
  return made;
}
