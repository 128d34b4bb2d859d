/**
 * Groups of hiragana characters. Each character is followed by its small form and its forms with marks.
 */
const hiragana =
  'あぁ いぃ うぅゔ えぇ おぉ かが きぎ くぐ けげ こご さざ しじ すず せぜ そぞ ただ ちぢ つっづ てで とど はばぱ ひびぴ ふぶぷ へべぺ ほぼぽ やゃ ゆゅ よょ';

/** Converts hiragana to katakana. The distance between their character codes is always the same. */
export const toKatakana = (text: string) =>
  text.replace(/[ぁ-ゔ]/g, (letter) => String.fromCharCode(letter.charCodeAt(0) + 0x60));

const forms = `${hiragana} ${toKatakana(hiragana)}`.split(' ');

/**
 * Returns the next form of a kana, for example が for か. After the last form, the first one follows
 * again.
 */
export function getNextForm(letter: string): string {
  const characterForms = letter && forms.find((each) => each.includes(letter));
  return characterForms
    ? characterForms.charAt((characterForms.indexOf(letter) + 1) % characterForms.length)
    : letter;
}
