import { expect, test } from 'vitest';
import { answerDialog, ask, dialogStore } from './dialogs';

const first = () => dialogStore.getState().open[0]!;
const question = (title: string) =>
  ask({ title, buttons: [{ key: 'go', label: 'Go', kind: 'destructive' }] });

test('a second dialog waits for the first, and each gets its own answer', async () => {
  const [close, cancel] = [question('Close?'), question('Cancel?')];
  expect(first().title).toBe('Close?');
  answerDialog(first().id, 'go');
  expect(first().title).toBe('Cancel?');
  answerDialog(first().id, null);
  expect(await Promise.all([close, cancel])).toEqual(['go', null]);
});

test('a late answer to a dialog that is gone changes nothing', async () => {
  const answer = question('Close?');
  const { id } = first();
  answerDialog(id, null);
  answerDialog(id, 'go');
  expect(await answer).toBeNull();
});
