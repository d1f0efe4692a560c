/*
 * Shows a sheet with two grids of intervals, the built-in ones and the user's own, which works in
 * two modes. Normally a press chooses an interval and closes the sheet. While editing, the same
 * press puts the interval in the quick row or takes it out, and custom ones can be removed. The
 * row and the custom list live in the chart preferences, while the chosen interval belongs to the
 * parent.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { MINUS } from '@/lib/numberFormat';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { qel } from '@/ui/tokens';
import { useChartPrefs } from '../intervals/chartPrefs';
import { customItem, INTERVAL_ITEMS, LINE_LABEL } from '../intervals/intervals';
import { CustomIntervalForm } from './CustomIntervalForm';

interface IntervalsSheetProps {
  open: boolean;
  /** The label of the chart's interval. */
  selected: string;
  onSelect: (label: string) => void;
  onClose: () => void;
}

/** All intervals: to choose one, to fill the quick row, and to make one's own. */
export function IntervalsSheet({ open, selected, onSelect, onClose }: IntervalsSheetProps) {
  return (
    <SheetShell open={open} onClose={onClose} avoidKeyboard>
      <Intervals
        selected={selected}
        onSelect={(label) => {
          // The parent hears of the choice before it is asked to close. Presses made while editing
          // never come here, so the sheet stays open for several changes in a row.
          onSelect(label);
          onClose();
        }}
      />
    </SheetShell>
  );
}

/** Leaves with the sheet, and with it the editing that was begun. */
function Intervals({ selected, onSelect }: Pick<IntervalsSheetProps, 'selected' | 'onSelect'>) {
  const { t } = useTranslation('qel');
  const { row, custom, toggleRow, removeCustom } = useChartPrefs();
  // Decides what a press on a cell does and what its mark means. It is apart from `isAdding`, so
  // the form for a new interval can be open in either mode.
  const [isEditing, setIsEditing] = useState(false);
  const [isAdding, setIsAdding] = useState(false);

  // Builds a cell for either grid. With '1h' chosen and a quick row of '15m' and '4h', the mark is
  // on '1h' at first. Once editing begins it is on '15m' and '4h' instead, and '1h' has none. As
  // in the row, only the shown text is translated, and the raw label is what gets compared,
  // toggled or chosen.
  const cell = (label: string, isCustom: boolean) => (
    <IntervalCell
      key={label}
      text={label === LINE_LABEL ? t('chart.time') : label}
      isEditing={isEditing}
      isMarked={isEditing ? row.includes(label) : label === selected}
      onPress={() => (isEditing ? toggleRow(label) : onSelect(label))}
      remove={
        isEditing && isCustom
          ? {
              label: `${t('chart.customIntervals')} ${MINUS} ${label}`,
              onPress: () => removeCustom(label),
            }
          : undefined
      }
    />
  );

  // The custom grid passes the stored labels through `customItem` and shows just those it accepts.
  // Its last place is the add button, which is there even when the user has no intervals yet.
  // Pressing it again closes the form, as does a successful add.
  return (
    <View style={styles.body}>
      <View style={styles.head}>
        <QText size={17} weight="semi">
          {t('chart.intervals')}
        </QText>
        <Touchable role="button" hitSlop={12} onPress={() => setIsEditing(!isEditing)}>
          <QText color={qel.accent}>{t(isEditing ? 'chart.done' : 'chart.edit')}</QText>
        </Touchable>
      </View>
      {isAdding && <CustomIntervalForm onAdded={() => setIsAdding(false)} />}
      {isEditing && (
        <QText size={12} color={qel.sub}>
          {t('chart.rowHint')}
        </QText>
      )}
      <View style={styles.grid}>{INTERVAL_ITEMS.map(({ label }) => cell(label, false))}</View>
      <QText size={13} color={qel.sub}>
        {t('chart.customIntervals')}
      </QText>
      <View style={styles.grid}>
        {custom.filter(customItem).map((label) => cell(label, true))}
        <View style={styles.place}>
          <Touchable
            role="button"
            aria-label={t('chart.customAdd')}
            aria-expanded={isAdding}
            onPress={() => setIsAdding(!isAdding)}
            style={styles.face}
          >
            <Ionicons name="add" size={18} color={qel.sub} />
          </Touchable>
        </View>
      </View>
    </View>
  );
}

interface IntervalCellProps {
  text: string;
  isEditing: boolean;
  /** Chosen or, while editing, in the quick row. */
  isMarked: boolean;
  onPress: () => void;
  /**
   * Given only for a custom interval while editing. Its presence alone makes the remove button
   * appear.
   */
  remove?: { label: string; onPress: () => void };
}

function IntervalCell({ text, isEditing, isMarked, onPress, remove }: IntervalCellProps) {
  // Bold text is kept for the chosen interval. While editing, a mark means membership of the quick
  // row and is shown by the border and a checkmark. The checkmark gives way to the remove button,
  // as both sit in the top right corner. That button is a sibling of the cell's face, not a child,
  // so removing is a press of its own.
  const isChosen = isMarked && !isEditing;
  return (
    <View style={styles.place}>
      <Touchable
        role="button"
        aria-label={text}
        aria-selected={isMarked}
        onPress={onPress}
        style={[styles.face, isMarked && (isEditing ? styles.inRow : styles.chosen)]}
      >
        <QText weight={isChosen ? 'semi' : 'reg'} color={isMarked ? qel.text : qel.sub}>
          {text}
        </QText>
        {isEditing && isMarked && !remove && (
          <Ionicons name="checkmark" size={11} color={qel.accent} style={styles.corner} />
        )}
      </Touchable>
      {remove && (
        <Touchable
          role="button"
          aria-label={remove.label}
          hitSlop={8}
          onPress={remove.onPress}
          style={styles.remove}
        >
          <Ionicons name="close-circle" size={16} color={qel.sub} />
        </Touchable>
      )}
    </View>
  );
}

/**
 * Each place carries half the gap as padding on every side, and the grid's negative margin takes
 * that half back at the outer edges. Four places of 25% thus fill a line exactly, which a real gap
 * between them would break. A place is 40 + 8 = 48 high and its face 40.
 */
const GAP = 8;

/**
 * Every face has a border of the same width, so marking a cell changes its colours and never its
 * size.
 */
const styles = StyleSheet.create({
  body: { gap: 10 },
  head: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -GAP / 2 },
  place: { width: '25%', height: 40 + GAP, padding: GAP / 2 },
  face: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    borderWidth: 1,
    borderColor: qel.input,
  },
  chosen: { borderColor: qel.text, backgroundColor: qel.card },
  inRow: { borderColor: qel.accent },
  corner: { position: 'absolute', top: 3, right: 4 },
  remove: { position: 'absolute', top: -2, right: -2 },
});
