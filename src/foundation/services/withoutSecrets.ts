import { getApiKey } from '../identity';

const HIDDEN = '****';
/** Deeper lies nothing that anybody reads, or a record that holds itself. */
const DEPTH = 6;

const SECRET_WORD =
  /^(pins?|pincode|key|apikey|cookies?|receipt|signature|credentials?)$|token|secret|passw|passcode|authori[sz]ation/;

/** Whether what goes by this name is a secret: `pin`, `authToken`, `x-api-key`; not `spinner`. */
const isSecret = (name: string) =>
  name
    .replace(/([a-z\d])([A-Z])/g, '$1 $2')
    .toLowerCase()
    .split(/[^a-z]+/)
    .some((word) => SECRET_WORD.test(word));

// Texts can be as long as a store's receipt, so each pattern begins only where a word does.
const QUERY = /(?<=[\w/])[?#][^\s"'<>)]+/g;
const WORDS_AND_DOTS = /[\w.=-]+/g;
const SIGNED_TOKEN = /(?:^|[.=])eyJ/;
const LONG_WORD = /[\w-]{32,}/g;
/** What may be a secret's name with its value: "pin=1234", "Authorization: Bearer abc". */
const NAMED =
  /(?<![\w-])(?=[\w-]*(?:pin|key|cookie|receipt|signature|credential|token|secret|pass|auth))([\w-]+)(?![\w-])(["']?\s*[:=]\s*)("[^"]*"|'[^']*'|(?:(?:Bearer|Basic)\s+)?[^\s"',;&)}\]]+)/gi;
const BEARER = /\b(Bearer\s+)[^\s"']+/gi;
const PIN = /\b(pin\W{1,3}(?:\w+\W{1,3})?)\d+/gi;

/** Letters and digits mixed, and longer than the names that people give. */
const isRandom = (word: string) => /\d/.test(word) && /[a-z]/i.test(word);

function cleanText(text: string): string {
  const apiKey = getApiKey();
  return (apiKey ? text.replaceAll(apiKey, HIDDEN) : text)
    .replace(QUERY, '')
    .replace(WORDS_AND_DOTS, (words) => (SIGNED_TOKEN.test(words) ? HIDDEN : words))
    .replace(LONG_WORD, (word) => (isRandom(word) ? HIDDEN : word))
    .replace(NAMED, (all, name, sign) => (isSecret(name) ? name + sign + HIDDEN : all))
    .replace(BEARER, `$1${HIDDEN}`)
    .replace(PIN, `$1${HIDDEN}`);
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
      isSecret(name) && typeof held !== 'boolean' ? HIDDEN : clean(held, depth - 1),
    ]),
  );
}

/**
 * The same value, fit to leave the set: tokens, PINs, passwords, keys and the queries of addresses
 * are hidden, in texts as well as in records.
 */
export const withoutSecrets = <Value>(value: Value) => clean(value, DEPTH) as Value;
