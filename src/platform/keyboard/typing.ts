import { Platform } from '../Platform';
import { change, clear, erase, moveCaret, type } from './editing';
import { formAfter } from './kana';
import type { Key } from './keys';
import { capitalOf, lettersFor, signs } from './pages';

/** Small letters, one capital, capitals until the next press: what shift shows, and what follows. */
const nextShift = { '⇧': '⬆', '⬆': '⇪', '⇪': '⇧' } as const;

/** What the keys do with the text of a field, and what is on them meanwhile. */
export function typingIn(field: HTMLInputElement, keys: readonly Key[], onDone: () => void) {
  const fromPage = keys.filter(({ face }) => !face);
  const isPlain = field.type === 'text' && !field.inputMode;
  let [letters, next, ...others] = lettersFor(Platform.lang);
  function turnPage() {
    [letters, next, ...others] = [next, ...others, letters];
  }
  // Addresses and passwords begin with Latin letters in all languages.
  while (!isPlain && letters.otherForms) turnPage();
  let hasSigns = false;
  let shift: keyof typeof nextShift = '⇧';
  let isHidden = field.type === 'password';

  /** A name begins with a capital; whoever wants another one says so. */
  function settleShift() {
    const isBeginning = isPlain && !field.value && !letters.otherForms;
    if (shift !== '⇪') shift = isBeginning ? '⬆' : '⇧';
  }
  settleShift();

  const tasks: Record<string, () => void> = {
    '◀': () => moveCaret(field, 'left'),
    '▶': () => moveCaret(field, 'right'),
    '⊗': () => clear(field),
    '👁': () => {
      isHidden = !isHidden;
    },
    '⌫': () => erase(field),
    '⇧': () => {
      shift = nextShift[shift];
    },
    ゛: () => change(field, formAfter),
    signs: () => {
      hasSigns = !hasSigns;
    },
    letters: () => {
      turnPage();
      hasSigns = false;
    },
    '✓': onDone,
  };
  /** By task, where the key shows something else. */
  const faces: Record<string, () => string> = {
    '👁': () => (isHidden ? '👁' : '⊘'),
    '⇧': () => shift,
    ゛: () => '小ﾞﾟ',
    signs: () => (hasSigns ? letters : signs).name,
    letters: () => next.name,
  };

  const page = () => (hasSigns ? signs : letters);
  const meaningOf = (key: Key) => key.face ?? page().faces[fromPage.indexOf(key)] ?? '';
  function faceOf(key: Key) {
    const meaning = meaningOf(key);
    const isSmall = shift === '⇧' || hasSigns || Boolean(key.face);
    return faces[meaning]?.() ?? (isSmall ? meaning : capitalOf(meaning, letters));
  }

  return {
    faceOf,
    press(key: Key) {
      const { value } = field;
      const task = tasks[meaningOf(key)];
      if (task) task();
      else type(field, faceOf(key));
      if (field.value !== value) settleShift();
    },
    isHidden: () => isHidden,
  };
}
