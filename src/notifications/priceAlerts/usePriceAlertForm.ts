import type { PriceAlertFrequency, PriceAlertPriceType, PriceAlertType } from '@contract/backend';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { sessionWatch } from '@/core/intentSession';
import { randomUuid } from '@/platform/randomUuid';
import { useAction } from '@/ui/controls/useAction';
import { useToast } from '@/ui/notices/toast';
import { askToNotifyOfAlert } from '../pushes/pushAsks';
import {
  PRICE_ALERT_LIMIT_CODE,
  PRICE_ALERT_VALUE_DECIMALS_CODE,
  PriceAlertApiError,
} from './priceAlertCalls';
import { DEFAULT_ALERT_TYPE, DEFAULT_FREQUENCY, DEFAULT_PRICE_TYPE } from './priceAlertOptions';
import { validateAlertValue } from './priceAlertValue';
import { useCreatePriceAlert } from './usePriceAlerts';

interface AlertDraft {
  alertType: PriceAlertType;
  priceType: PriceAlertPriceType;
  frequency: PriceAlertFrequency;
  value: string;
  note: string;
  /** The user has typed a value since the type or the price type was chosen. */
  isTouched: boolean;
}

/** Stays under the value until the next edit. */
export type AlertRefusal = 'limit' | 'decimals' | 'failed';

const NEW_DRAFT: AlertDraft = {
  alertType: DEFAULT_ALERT_TYPE,
  priceType: DEFAULT_PRICE_TYPE,
  frequency: DEFAULT_FREQUENCY,
  value: '',
  note: '',
  isTouched: false,
};

interface AlertFormOptions {
  symbol: string;
  szDecimals?: number;
  onCreated: () => void;
}

export function usePriceAlertForm({ symbol, szDecimals, onCreated }: AlertFormOptions) {
  const { t } = useTranslation('qel');
  const [draft, setDraft] = useState(NEW_DRAFT);
  const [refusal, setRefusal] = useState<AlertRefusal | null>(null);
  /** Of what is in the form: after a lost answer the next tap must not make a second alert. */
  const key = useRef<string>(undefined);
  const { mutateAsync: create } = useCreatePriceAlert();
  const check = validateAlertValue(draft.value, draft.alertType, szDecimals);

  function edit(changes: Partial<AlertDraft>) {
    setDraft((now) => ({ ...now, ...changes }));
    setRefusal(null);
    key.current = undefined;
  }

  const submit = useAction(async () => {
    if (!check.ok) return;
    const isSameUser = sessionWatch();
    const sentKey = (key.current ??= randomUuid());
    const { alertType, priceType, frequency } = draft;
    const note = draft.note.trim();
    try {
      await create({
        symbol,
        alertType,
        priceType,
        value: check.value,
        frequency,
        ...(note && { note }),
        idempotencyKey: sentKey,
      });
    } catch (error) {
      if (!isSameUser()) return;
      const isUnchanged = key.current === sentKey;
      const reason = refusalOf(error);
      if (reason && isUnchanged) return setRefusal(reason);
      if (isUnchanged && isKeyRefused(error)) key.current = undefined;
      return useToast.getState().show(t('alerts.createFailed'));
    }
    if (!isSameUser()) return;
    useToast.getState().show(t('alerts.created'));
    onCreated();
    void askToNotifyOfAlert().then((isHeard) => {
      if (!isHeard && isSameUser()) useToast.getState().show(t('alerts.createdUnheard'));
    });
  });

  return {
    draft,
    check,
    refusal,
    edit,
    /** What was typed belonged to the type that was chosen before. */
    chooseKind(chosen: Partial<Pick<AlertDraft, 'alertType' | 'priceType'>>) {
      const { alertType, priceType } = { ...draft, ...chosen };
      const isOther = alertType !== draft.alertType || priceType !== draft.priceType;
      edit(isOther ? { alertType, priceType, value: '', isTouched: false } : {});
    },
    /** The market's price, which is no edit of the user. */
    prefill: (value: string) => setDraft((now) => ({ ...now, value })),
    submit: () => void submit.run(),
    isBusy: submit.busy,
  };
}

/** Null: nothing that an edit would mend. */
function refusalOf(error: unknown): AlertRefusal | null {
  if (!(error instanceof PriceAlertApiError)) return null;
  if (error.code === PRICE_ALERT_LIMIT_CODE) return 'limit';
  if (error.code === PRICE_ALERT_VALUE_DECIMALS_CODE) return 'decimals';
  return error.status === 422 ? 'failed' : null;
}

/** The key belongs to another alert. */
const isKeyRefused = (error: unknown): boolean =>
  error instanceof PriceAlertApiError && error.code === 'CONFLICT';
