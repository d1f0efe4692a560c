/*
 * Lets the user set how long a TWAP runs, by a preset button or by wheels in a sheet. The chosen
 * time lives in the ticket and not here; this component keeps only whether the sheet is open.
 * Minutes and the custom flag are written together, since the flag decides whether the presets can
 * be pressed and whether one of them is marked.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { INPUT_BOX_HEIGHT } from '@/ui/controls/InputBox';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { FieldBubble } from '../boxes/FieldBubble';
import type { ChangeTicket, TicketState } from '../ticketState';
import { durationUnits } from './durationUnits';
import { formatTwapDuration, formatTwapPreset, TWAP_PRESETS_MINUTES } from './twapTime';
import { TwapTimeSheet } from './TwapTimeSheet';

/**
 * Null minutes mean that no time is set: the field then shows its name as a hint in place of a
 * duration.
 */
interface TwapTimeFieldProps extends Pick<TicketState, 'twapMinutes' | 'isTwapTimeCustom'> {
  /**
   * Judged by the parent; here it adds the red border and the bubble with the permitted band.
   */
  isOutOfBand: boolean;
  change: ChangeTicket;
}

/** For how long the order runs: a preset, or what the wheels say. */
export function TwapTimeField({
  twapMinutes: minutes,
  isTwapTimeCustom: isCustom,
  isOutOfBand,
  change,
}: TwapTimeFieldProps) {
  const { t } = useTranslation('qel');
  // Opening the sheet changes nothing in the ticket; that waits for a confirmation or a reset.
  const [isChoosing, setIsChoosing] = useState(false);
  const name = t('orderForm.totalTime');
  // A preset leaves the flag at its default, so choose(60) gives 60 and false. The update works on
  // the ticket handed to it, which keeps edits made in other boxes.
  const choose = (twapMinutes: number | null, isTwapTimeCustom = false) =>
    change((ticket) => ({ ...ticket, twapMinutes, isTwapTimeCustom }));

  return (
    <View style={styles.group}>
      <View>
        {isOutOfBand && <FieldBubble text={t('orderForm.twapTimeBand')} />}
        <Touchable
          role="button"
          aria-label={name}
          onPress={() => setIsChoosing(true)}
          style={[styles.field, isOutOfBand && styles.invalid]}
        >
          {minutes === null ? (
            <QText size={13} color={qel.hint} numberOfLines={1}>
              {name}
            </QText>
          ) : (
            <>
              <QText size={9} color={qel.hint} numberOfLines={1}>
                {name}
              </QText>
              <QText size={14} weight="med" numberOfLines={1}>
                {formatTwapDuration(minutes, durationUnits(t))}
              </QText>
            </>
          )}
        </Touchable>
      </View>
      <View style={styles.presets}>
        {TWAP_PRESETS_MINUTES.map((preset) => (
          <Preset
            key={preset}
            text={formatTwapPreset(preset)}
            isChosen={!isCustom && preset === minutes}
            isOff={isCustom}
            onPress={() => choose(preset)}
          />
        ))}
      </View>
      <TwapTimeSheet
        open={isChoosing}
        minutes={minutes}
        onConfirm={(chosen) => {
          // True even when the wheels stand on the same number as a preset: the presets stay off
          // and unmarked until the reset calls choose(null), which clears both fields. The reset
          // leaves the sheet open, a confirmation closes it.
          choose(chosen, true);
          setIsChoosing(false);
        }}
        onReset={() => choose(null)}
        onClose={() => setIsChoosing(false)}
      />
    </View>
  );
}

interface PresetProps {
  text: string;
  /**
   * Never true together with isOff, because a preset counts as chosen only while the time is not
   * custom.
   */
  isChosen: boolean;
  /**
   * Dims the button and disables it, so a time from the wheels cannot be replaced by a stray tap.
   */
  isOff: boolean;
  onPress: () => void;
}

/**
 * The state is told through the aria attributes too, as colour and opacity alone would not reach a
 * screen reader.
 */
function Preset({ text, isChosen, isOff, onPress }: PresetProps) {
  return (
    <Touchable
      role="button"
      aria-label={text}
      aria-selected={isChosen}
      aria-disabled={isOff}
      disabled={isOff}
      onPress={onPress}
      hitSlop={{ top: 4, bottom: 6 }}
      style={[styles.preset, isChosen && styles.chosen, isOff && styles.off]}
    >
      <QText size={12} weight="med" color={isChosen ? qel.accent : qel.sub}>
        {text}
      </QText>
    </Touchable>
  );
}

/**
 * The field has a border of its own background colour from the start, so marking it invalid
 * changes the colour and does not shift the layout.
 */
const styles = StyleSheet.create({
  group: { gap: 6 },
  field: {
    height: INPUT_BOX_HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: qel.input,
    backgroundColor: qel.input,
  },
  invalid: { borderColor: qel.down },
  presets: { flexDirection: 'row', gap: 6 },
  preset: {
    flex: 1,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    borderWidth: 1,
    borderColor: qel.input,
  },
  chosen: { borderColor: qel.accent },
  off: { opacity: 0.4 },
});
