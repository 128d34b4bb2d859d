/** A letter, and what its marks or a smaller size make of it. */
const hiragana =
  'あぁ いぃ うぅゔ えぇ おぉ かが きぎ くぐ けげ こご さざ しじ すず せぜ そぞ ただ ちぢ つっづ てで とど はばぱ ひびぴ ふぶぷ へべぺ ほぼぽ やゃ ゆゅ よょ';

/** The two alphabets lie at the same distance throughout. */
export const katakanaOf = (text: string) =>
  text.replace(/[ぁ-ゔ]/g, (letter) => String.fromCharCode(letter.charCodeAt(0) + 0x60));

const forms = `${hiragana} ${katakanaOf(hiragana)}`.split(' ');

/** The next form of a letter, and after the last one the letter itself. */
export function formAfter(letter: string): string {
  const own = letter && forms.find((each) => each.includes(letter));
  return own ? own.charAt((own.indexOf(letter) + 1) % own.length) : letter;
}
