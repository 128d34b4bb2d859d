/*
 * Checks which changes the controller sends, and in which order, when presses and answers of the
 * service overlap. The submit function merely records a change and keeps its callback, so a
 * request stays pending until the test calls `answer`.
 */
import { expect, test } from 'vitest';
import type { PartitionChange, PartitionType } from '../../lib/store/partitions/actions';
import { getSelected } from './rules';
import { SelectionController } from './SelectionController';

/**
 * Options in `held` are selected from the start. With a `maxOptions` of 1, a press on another
 * option replaces the selected one.
 */
const typeOf = (key: string, maxOptions: number, ...held: string[]): PartitionType => ({
  name: key,
  mappingKey: key,
  maxOptions,
  userCanChangePartitions: 'ALLOWED',
  options: {
    items: ['a', 'b', 'c'].map((value) => ({
      value,
      displayName: value.toUpperCase(),
      status: held.includes(value) ? 'SELECTED' : 'AVAILABLE',
    })),
    pagingResponse: { lastSeen: null, moreDataAvailable: false },
  },
});

/**
 * Creates a controller that sends a change to the service after each press. `sent` returns changes as
 * texts: "team +a -b" means that option a was added, and option b was removed.
 */
function createController() {
  const sent: string[] = [];
  // Belongs to the latest request. Answering can send the next change at once, which replaces this
  // callback, so the next `answer` settles that following request.
  let end: ((isSaved: boolean) => string[]) | undefined;
  const controller = new SelectionController(
    { isEditingMode: true, savesEachPress: true },
    ({ partitionDataToAdd, partitionDataToDelete }: PartitionChange, onEnd) => {
      // The controller sends one type per request, and its key is present here even if options
      // were just removed, as in "team -b".
      const [key = ''] = Object.keys(partitionDataToAdd);
      const added = partitionDataToAdd[key]?.map((value) => `+${value}`) ?? [];
      const removed = partitionDataToDelete[key]?.map((value) => `-${value}`) ?? [];
      sent.push([key, ...added, ...removed].join(' '));
      end = onEnd;
    },
  );
  return {
    press: (type: PartitionType, ...values: string[]) => {
      for (const value of values) controller.press(type, value);
    },
    /** Answers the pending request. Returns the names of the options that were changed back. */
    answer: (isSaved: boolean) => end?.(isSaved),
    chosen: (type: PartitionType) => getSelected(type, controller.changes).join(''),
    /** Returns the changes that were sent since the previous call. */
    sent: () => sent.splice(0),
  };
}

// The options keep their initial status, so the last change, "-c", can come just from what the
// controller remembers as saved.
test('each press sends only its own change, also after earlier ones', () => {
  const { press, answer, sent } = createController();
  const [teams, region] = [typeOf('team', 3, 'a'), typeOf('region', 1, 'a')];
  press(teams, 'b');
  answer(true);
  press(region, 'c');
  answer(true);
  press(teams, 'b');
  answer(true);
  press(region, 'b');
  expect(sent()).toEqual(['team +b', 'region +c -a', 'team -b', 'region +b -c']);
});

// Pressing b twice cancels out, which leaves c to send after a. The region waits longer because
// types are handled in the order in which they were first pressed.
test('changes made during a request are sent after it, unless they have been undone', () => {
  const { press, answer, sent } = createController();
  const [teams, region] = [typeOf('team', 3), typeOf('region', 1, 'a')];
  press(teams, 'a', 'b', 'b', 'c');
  press(region, 'b');
  expect(sent()).toEqual(['team +a']);
  answer(true);
  expect(sent()).toEqual(['team +c']);
  answer(true);
  expect(sent()).toEqual(['region +b -a']);
  answer(true);
  expect(sent()).toEqual([]);
});

// Each row lists the type, the presses, the names returned, the changes sent next and the final
// selection. In the last row c has already replaced b when b is rejected, so nothing is changed
// back and no name is returned.
test.each([
  ['an added option is removed', typeOf('x', 3, 'a'), ['b'], 'B', [], 'a'],
  ['a removed option is selected again', typeOf('x', 3, 'a'), ['a'], 'A', [], 'a'],
  ['the replaced option is selected again', typeOf('x', 1, 'a'), ['b'], 'B', [], 'a'],
  [
    'an option that was selected meanwhile is sent',
    typeOf('x', 3, 'a'),
    ['b', 'c'],
    'B',
    ['x +c'],
    'ac',
  ],
  [
    'an option that replaced it meanwhile is sent, without an error',
    typeOf('x', 1, 'a'),
    ['b', 'c'],
    '',
    ['x +c -a'],
    'c',
  ],
])('after a rejected request, %s', (_, type, pressed, named, next, chosen) => {
  const { press, answer, sent, chosen: chosenNow } = createController();
  press(type, ...pressed);
  // Empties the record of the first request, so that the last check sees just what follows the
  // rejection.
  sent();
  // An empty text still proves that a request was pending, because without one the result would be
  // undefined.
  expect(answer(false)?.join()).toBe(named);
  expect(chosenNow(type)).toBe(chosen);
  expect(sent()).toEqual(next);
});
