import { changeCharacter, clearText, eraseCharacter, insertText, moveCaret } from './editing';
import { getNextForm } from './kana';
import type { Key } from './keys';
import { capitalOf, getLetterPages, symbols } from './pages';

/** The states of the Shift key, each with the next one: small letters, one capital, only capitals. */
const nextShift = { '⇧': '⬆', '⬆': '⇪', '⇪': '⇧' } as const;

/**
 * Creates the functions of the on-screen keyboard for a field: what each key does, and which label it
 * shows.
 */
export function createTyping(field: HTMLInputElement, keys: readonly Key[], onDone: () => void) {
  const pageKeys = keys.filter(({ face }) => !face);
  const isPlainText = field.type === 'text' && !field.inputMode;
  // Use the language of the displayed texts. The device's language can be another one.
  const [language = ''] = document.documentElement.lang.split('-');
  let [letters, next, ...others] = getLetterPages(language);
  function showNextLetters() {
    [letters, next, ...others] = [next, ...others, letters];
  }
  // Start with Latin letters in fields for addresses and passwords, whatever the language.
  while (!isPlainText && letters.otherForms) showNextLetters();
  let showsSymbols = false;
  let shift: keyof typeof nextShift = '⇧';
  let isHidden = field.type === 'password';

  /**
   * Switches the keyboard to capitals while the text is empty, and to small letters afterwards. Fields
   * for addresses and passwords start with small letters. Does nothing if the viewer has locked the
   * capitals.
   */
  function updateShift() {
    const isBeginning = isPlainText && !field.value && !letters.otherForms;
    if (shift !== '⇪') shift = isBeginning ? '⬆' : '⇧';
  }
  updateShift();

  const actions: Record<string, () => void> = {
    '◀': () => moveCaret(field, 'left'),
    '▶': () => moveCaret(field, 'right'),
    '⊗': () => clearText(field),
    '👁': () => {
      isHidden = !isHidden;
    },
    '⌫': () => eraseCharacter(field),
    '⇧': () => {
      shift = nextShift[shift];
    },
    ゛: () => changeCharacter(field, getNextForm),
    symbols: () => {
      showsSymbols = !showsSymbols;
    },
    letters: () => {
      showNextLetters();
      showsSymbols = false;
    },
    '✓': onDone,
  };
  /** Functions that return the text on a key. Only for keys that don't display their `face`. */
  const faces: Record<string, () => string> = {
    '👁': () => (isHidden ? '👁' : '⊘'),
    '⇧': () => shift,
    ゛: () => '小ﾞﾟ',
    symbols: () => (showsSymbols ? letters : symbols).name,
    letters: () => next.name,
  };

  const page = () => (showsSymbols ? symbols : letters);
  const getMeaning = (key: Key) => key.face ?? page().faces[pageKeys.indexOf(key)] ?? '';
  function faceOf(key: Key) {
    const meaning = getMeaning(key);
    const isSmall = shift === '⇧' || showsSymbols || Boolean(key.face);
    return faces[meaning]?.() ?? (isSmall ? meaning : capitalOf(meaning, letters));
  }

  return {
    faceOf,
    press(key: Key) {
      const { value } = field;
      const action = actions[getMeaning(key)];
      if (action) action();
      else insertText(field, faceOf(key));
      if (field.value !== value) updateShift();
    },
    isHidden: () => isHidden,
  };
}
