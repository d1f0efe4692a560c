/*
 * Offers three wheels for days, hours and minutes and hands back their sum in minutes. The
 * incoming time is split into parts when the content mounts; from then on the wheels, the boxes
 * above them and the sum all follow that local state. Confirm passes the sum on and is disabled
 * while it lies outside the permitted band. Reset sets the wheels to zero and tells the caller,
 * and does not close the sheet.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AccentButton } from '@/ui/controls/AccentButton';
import { DarkButton } from '@/ui/controls/DarkButton';
import { QText } from '@/ui/QText';
import { SheetDragSurface } from '@/ui/sheets/SheetDragSurface';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { useSheetDrag } from '@/ui/sheets/useSheetDrag';
import { qel } from '@/ui/tokens';
import {
  joinTwapMinutes,
  splitTwapMinutes,
  TWAP_WHEEL_MAX,
  twapTimeInBand,
  type SplitTime,
} from './twapTime';
import { Wheel } from './Wheel';

interface TimeChoiceProps {
  /** Where the wheels start; null: nothing is chosen yet. */
  minutes: number | null;
  /**
   * Gets the total in minutes, and just when that is within the band.
   */
  onConfirm: (minutes: number) => void;
  onReset: () => void;
}

/**
 * The two extra props are for the shell; the rest goes to the content untouched.
 */
interface TwapTimeSheetProps extends TimeChoiceProps {
  open: boolean;
  onClose: () => void;
}

export function TwapTimeSheet({ open, onClose, ...choice }: TwapTimeSheetProps) {
  return (
    <SheetShell open={open} onClose={onClose}>
      <TimeChoice {...choice} />
    </SheetShell>
  );
}

/**
 * Sets the order on screen for the boxes and for the wheels, so that each box stands above its
 * wheel.
 */
const PARTS = ['days', 'hours', 'minutes'] as const;

function TimeChoice({ minutes, onConfirm, onReset }: TimeChoiceProps) {
  const { t } = useTranslation('qel');
  // Read once: a later change of minutes does not move the wheels. Each wheel updates its own part
  // from the newest state, so two that come to rest close together do not undo each other.
  const [time, setTime] = useState(() => splitTwapMinutes(minutes ?? 0));
  // Derived at each drawing and never stored; 90 minutes are split into 0 days, 1 hour and 30
  // minutes and join to 90 again.
  const total = joinTwapMinutes(time);

  // A drag on the wheels turns them, and does not pull the sheet down.
  const { setBodyAtTop } = useSheetDrag();
  // The sheet may be dragged down only while its body counts as being at the top. Saying that it
  // is not keeps the wheels' drags to themselves, and the cleanup gives the sheet its drag back.
  useEffect(() => {
    setBodyAtTop(false);
    return () => setBodyAtTop(true);
  }, [setBodyAtTop]);

  // Used for the box, for the wheel's name and for each row, so all three read alike.
  const textOf: Record<keyof SplitTime, (n: number) => string> = {
    // Only 1 takes the singular; 0 goes with the plural.
    days: (n) => t(n === 1 ? 'twapTicket.wheelDay' : 'twapTicket.wheelDays', { n }),
    hours: (n) => t(n === 1 ? 'twapTicket.wheelHour' : 'twapTicket.wheelHours', { n }),
    minutes: (n) => t('twapTicket.wheelMin', { n }),
  };

  return (
    <View style={styles.sheet}>
      <SheetDragSurface>
        <QText size={17} weight="semi">
          {t('twapTicket.selectTotalTime')}
        </QText>
      </SheetDragSurface>
      <View style={styles.chosen}>
        {PARTS.map((part, index) => (
          <View key={part} style={styles.part}>
            {index > 0 && (
              <QText size={15} color={qel.sub} style={styles.colon}>
                :
              </QText>
            )}
            <View style={styles.box}>
              <QText size={14} weight="med" numberOfLines={1}>
                {textOf[part](time[part])}
              </QText>
            </View>
          </View>
        ))}
      </View>
      <View style={styles.wheels}>
        {PARTS.map((part) => (
          <Wheel
            key={part}
            name={textOf[part](time[part])}
            value={time[part]}
            count={TWAP_WHEEL_MAX[part] + 1}
            textOf={textOf[part]}
            onChange={(value) => setTime((now) => ({ ...now, [part]: value }))}
          />
        ))}
      </View>
      <View style={styles.buttons}>
        <DarkButton
          title={t('twapTicket.reset')}
          height={44}
          style={styles.button}
          onPress={() => {
            // Needed besides onReset, because the wheels no longer listen to the minutes from
            // outside.
            setTime(splitTwapMinutes(0));
            onReset();
          }}
        />
        <AccentButton
          title={t('twapTicket.confirm')}
          height={44}
          style={styles.button}
          disabled={!twapTimeInBand(total)}
          onPress={() => onConfirm(total)}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: 14 },
  chosen: { flexDirection: 'row' },
  part: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  colon: { width: 14, textAlign: 'center' },
  box: {
    flex: 1,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: qel.input,
  },
  wheels: { flexDirection: 'row' },
  buttons: { flexDirection: 'row', gap: 10 },
  button: { flex: 1 },
});
