import { expect, test } from 'vitest';
import type { PartitionChange, PartitionType } from '../../lib/store/partitions/actions';
import { getSelected } from './rules';
import { SelectionController } from './SelectionController';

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

/** A choice of which each press is sent at once. Changes read "team +a -b". */
function begin() {
  const sent: string[] = [];
  let end: ((isSaved: boolean) => string[]) | undefined;
  const choice = new SelectionController(
    { isEditingMode: true, isSentAtOnce: true },
    ({ partitionDataToAdd, partitionDataToDelete }: PartitionChange, onEnd) => {
      const [key = ''] = Object.keys(partitionDataToAdd);
      const added = partitionDataToAdd[key]?.map((value) => `+${value}`) ?? [];
      const removed = partitionDataToDelete[key]?.map((value) => `-${value}`) ?? [];
      sent.push([key, ...added, ...removed].join(' '));
      end = onEnd;
    },
  );
  return {
    press: (type: PartitionType, ...values: string[]) => {
      for (const value of values) choice.press(type, value);
    },
    /** The service answers the request that is on its way. Gives what the viewer is told of. */
    answer: (isSaved: boolean) => end?.(isSaved),
    chosen: (type: PartitionType) => getSelected(type, choice.marks).join(''),
    /** What was sent since the last call. */
    sent: () => sent.splice(0),
  };
}

test('each press is sent as what it changes, also after others', () => {
  const { press, answer, sent } = begin();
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

test('what is pressed while a request is on its way follows it, as far as it still changes anything', () => {
  const { press, answer, sent } = begin();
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

test.each([
  ['an added one goes', typeOf('x', 3, 'a'), ['b'], 'B', [], 'a'],
  ['one that was taken away comes back', typeOf('x', 3, 'a'), ['a'], 'A', [], 'a'],
  ['the replaced one comes back', typeOf('x', 1, 'a'), ['b'], 'B', [], 'a'],
  ['what was chosen meanwhile is sent', typeOf('x', 3, 'a'), ['b', 'c'], 'B', ['x +c'], 'ac'],
  ['what replaced it is sent unseen', typeOf('x', 1, 'a'), ['b', 'c'], '', ['x +c -a'], 'c'],
])('after a refusal, %s', (_, type, pressed, named, next, chosen) => {
  const { press, answer, sent, chosen: chosenNow } = begin();
  press(type, ...pressed);
  sent();
  expect(answer(false)?.join()).toBe(named);
  expect(chosenNow(type)).toBe(chosen);
  expect(sent()).toEqual(next);
});
