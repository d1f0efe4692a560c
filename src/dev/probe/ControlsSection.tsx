import { AccentButton } from '@/ui/controls/AccentButton';
import { TextBox } from '@/ui/controls/TextBox';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { SwitchRow } from '../frame/SwitchRow';
import {
  PROBE_CURRENCY_CODES,
  PROBE_FOREIGN_ADDRESS,
  PROBE_PAYMENT_METHODS,
  probeTarget,
  type ProbeChoices,
} from './probeChoices';
import { Section } from './Section';
import { Segmented } from './Segmented';

interface ControlsSectionProps {
  choices: ProbeChoices;
  onChange: (choices: ProbeChoices) => void;
  wallet: string | undefined;
  canSign: boolean;
  isSigning: boolean;
  onSign: () => void;
}

/** What is bought, and for whom. */
export function ControlsSection({
  choices,
  onChange,
  wallet,
  canSign,
  isSigning,
  onSign,
}: ControlsSectionProps) {
  const change = (changed: Partial<ProbeChoices>) => onChange({ ...choices, ...changed });
  return (
    <Section title="Controls">
      <Segmented
        name="Currency code"
        options={PROBE_CURRENCY_CODES}
        value={choices.currencyCode}
        onChange={(currencyCode) => change({ currencyCode })}
      />
      <TextBox
        label="Amount (quoteCurrencyAmount, in the crypto currency)"
        aria-label="Amount"
        placeholder="20"
        keyboardType="decimal-pad"
        value={choices.amount}
        onChangeText={(amount) => change({ amount })}
      />
      <Segmented
        name="Payment method"
        options={PROBE_PAYMENT_METHODS}
        value={choices.paymentMethod}
        onChange={(paymentMethod) => change({ paymentMethod })}
      />
      <SwitchRow
        name="Sandbox (useSandbox)"
        label="Sandbox"
        value={choices.sandbox}
        onChange={(sandbox) => change({ sandbox })}
      />
      <SwitchRow
        name="Foreign address (U16)"
        label="Foreign address"
        note={`Signs for the throwaway ${PROBE_FOREIGN_ADDRESS} instead of the wallet.`}
        value={choices.foreign}
        onChange={(foreign) => change({ foreign })}
      />
      <QText size={12} color={qel.sub} selectable>
        {`Will sign for: ${probeTarget(choices, wallet) ?? '(no wallet yet)'}`}
      </QText>
      <AccentButton
        title="Sign"
        busy={isSigning}
        busyTitle="Signing…"
        disabled={!canSign}
        onPress={onSign}
      />
    </Section>
  );
}
