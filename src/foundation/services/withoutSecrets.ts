import { getApiKey } from '../identity';

const HIDDEN = '****';
/** Deeper lies nothing that anybody reads, or a record that holds itself. */
const DEPTH = 6;

const SECRET_NAME =
  /\b(pins?|pincode|pwd|key|apikey|cookies?|receipt|signature|credentials?)\b|token|secret|passw|passcode|passphrase|authori[sz]ation|(device|reset|voucher|coupon) ?code/;
/** Codes that are no secret: 404, "ATV-001", "E_ABORTED", "en-US", "EUR". */
const PUBLIC_CODE =
  /^["']?(-?\d{1,4}|[A-Z]{3}-\d{3}|[A-Z]+(_[A-Z]+)+|[A-Z]{2,3}|[a-z]{2}([-_][A-Z]{2})?)["'.!?]*$/;

/** Whether what goes by this name is a secret: `pin`, `authToken`, `x-api-key`; not `spinner`. */
function isSecret(name: string, value: unknown): boolean {
  const words = name
    .replace(/([a-z\d])([A-Z])/g, '$1 $2')
    .toLowerCase()
    .replace(/[^a-z]+/g, ' ');
  if (SECRET_NAME.test(words)) return true;
  return /codes?\b/.test(words) && (typeof value === 'object' || !PUBLIC_CODE.test(String(value)));
}

// Texts can be as long as a store's receipt, so each pattern begins only where a word does.
const QUERY = /(?<=[\w/])[?#][^\s"'<>)]+/g;
const USER_OF_ADDRESS = /(?<=:\/\/)[^\s"'<>/?#]+@/g;
const MAIL_ADDRESS =
  /(?<![^\s"'<>(),;:=/@])[^\s"'<>(),;:=/@]+(?:@|%40)[\w-]+(?:\.[\w-]+)*\.[a-z]{2,}/gi;
const WORDS_AND_DOTS = /[\w.=-]+/g;
const SIGNED_TOKEN = /(?:^|[.=])eyJ/;
const LONG_WORD = /[\w-]{32,}/g;
/** What may be a secret's name with its value: "pin=1234", "Authorization: Bearer abc". */
const NAMED =
  /(?<![\w-])(?=[\w-]*(?:pin|key|cookie|receipt|signature|credential|token|secret|pass|pwd|auth|code))(([\w-]+)(?![\w-])["']?\s*[:=]\s*)("[^"]*"|'[^']*'|(?:(?:Bearer|Basic)\s+)?[^\s"',;&)}\]]+)/gi;
const BEARER = /\b(Bearer\s+)[^\s"']+/gi;
/** The same in words: "the pin was 1234", "code AB12 has expired". */
const TOLD =
  /\b((pin|(?:[a-z]+[ -])?code|password)[^\w\n]{1,3}(?:[a-z]+[^\w\n]{1,3})?)((?=[\w-]{0,31}\d)[\w-]+)/gi;

/** Letters and digits mixed, and longer than the names that people give. */
const isRandom = (word: string) => /\d/.test(word) && /[a-z]/i.test(word);

function cleanText(text: string): string {
  const apiKey = getApiKey();
  const hideValue = (all: string, before: string, name: string, value: string) =>
    isSecret(name, value) ? before + HIDDEN : all;
  return (apiKey ? text.replaceAll(apiKey, HIDDEN) : text)
    .replace(USER_OF_ADDRESS, '')
    .replace(QUERY, '')
    .replace(MAIL_ADDRESS, HIDDEN)
    .replace(WORDS_AND_DOTS, (words) => (SIGNED_TOKEN.test(words) ? HIDDEN : words))
    .replace(LONG_WORD, (word) => (isRandom(word) ? HIDDEN : word))
    .replace(NAMED, hideValue)
    .replace(BEARER, `$1${HIDDEN}`)
    .replace(TOLD, hideValue);
}

/** A text may be a whole record: its fields tell more than its words. */
function recordIn(text: string): unknown {
  if (!/^\s*[[{]/.test(text)) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

function clean(value: unknown, depth: number): unknown {
  if (typeof value === 'string') {
    const record = recordIn(value);
    return record ? JSON.stringify(clean(record, depth)) : cleanText(value);
  }
  if (typeof value !== 'object' || value === null) return value;
  if (depth === 0) return '…';
  if (Array.isArray(value)) return value.map((one) => clean(one, depth - 1));
  return Object.fromEntries(
    Object.entries(value).map(([name, held]) => [
      name,
      typeof (held ?? false) !== 'boolean' && isSecret(name, held)
        ? HIDDEN
        : clean(held, depth - 1),
    ]),
  );
}

/**
 * The same value, fit to leave the set: tokens, PINs, codes, passwords, keys, mail addresses and the
 * queries of addresses are hidden, in texts as well as in records.
 */
export const withoutSecrets = <Value>(value: Value) => clean(value, DEPTH) as Value;
