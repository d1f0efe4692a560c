import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useShownMarket } from '@/markets/useShownMarket';
import { AccentButton } from '@/ui/controls/AccentButton';
import { PageFoot } from '@/ui/frame/PageFoot';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { AlertChoice } from './AlertChoice';
import { AlertMarket } from './AlertMarket';
import { AlertNote } from './AlertNote';
import { AlertValue } from './AlertValue';
import { ALERT_TYPE_OPTIONS, FREQUENCY_OPTIONS, PRICE_TYPE_OPTIONS } from './priceAlertOptions';
import { usePriceAlertForm } from './usePriceAlertForm';

interface AlertFormProps {
  symbol: string;
  onCreated: () => void;
}

export function AlertForm({ symbol, onCreated }: AlertFormProps) {
  const { t } = useTranslation('qel');
  const { szDecimals } = useShownMarket(symbol);
  const form = usePriceAlertForm({ symbol, szDecimals, onCreated });
  const { draft, check, edit, chooseKind } = form;
  const { alertType, priceType, frequency, note } = draft;

  return (
    <>
      <SteadyScroll keyboardDismissMode="on-drag" contentContainerStyle={styles.form}>
        <AlertMarket symbol={symbol} szDecimals={szDecimals} />
        <AlertChoice
          titleKey="alerts.alertType"
          options={ALERT_TYPE_OPTIONS}
          selected={alertType}
          onSelect={(chosen) => chooseKind({ alertType: chosen })}
        />
        <AlertChoice
          titleKey="alerts.priceType"
          options={PRICE_TYPE_OPTIONS}
          selected={priceType}
          onSelect={(chosen) => chooseKind({ priceType: chosen })}
        />
        <AlertValue
          {...draft}
          check={check}
          szDecimals={szDecimals}
          refusal={form.refusal}
          onType={(value) => edit({ value, isTouched: true })}
          onPrefill={form.prefill}
        />
        <AlertChoice
          titleKey="alerts.frequency"
          options={FREQUENCY_OPTIONS}
          selected={frequency}
          onSelect={(chosen) => edit({ frequency: chosen })}
        />
        <AlertNote note={note} onChange={(text) => edit({ note: text })} />
      </SteadyScroll>
      <PageFoot>
        <AccentButton
          title={t('alerts.createCta')}
          height={48}
          disabled={!check.ok}
          busy={form.isBusy}
          onPress={form.submit}
        />
      </PageFoot>
    </>
  );
}

const styles = StyleSheet.create({
  form: { padding: 16, gap: 16 },
});
