import { getApiKey } from '../identity';

const HIDDEN = '****';
/**
 * Number of nested levels that are copied. Deeper objects are replaced by "…": they are hardly ever
 * read, and an object may contain itself.
 */
const MAX_DEPTH = 6;

const SECRET_NAME =
  /\b(pins?|pincode|pwd|key|apikey|cookies?|receipt|signature|credentials?)\b|token|secret|passw|passcode|passphrase|authori[sz]ation|(device|reset|voucher|coupon) ?code/;
/** Codes that aren't secret: 404, "ATV-001", "E_ABORTED", "en-US", "EUR". */
const PUBLIC_CODE =
  /^["']?(-?\d{1,4}|[A-Z]{3}-\d{3}|[A-Z]+(_[A-Z]+)+|[A-Z]{2,3}|[a-z]{2}([-_][A-Z]{2})?)["'.!?]*$/;

/**
 * Whether a field contains a secret, judged by its name: true for `pin`, `authToken` and `x-api-key`,
 * but not for `spinner`. For names such as `errorCode`, the value decides.
 */
function isSecret(name: string, value: unknown): boolean {
  const words = name
    .replace(/([a-z\d])([A-Z])/g, '$1 $2')
    .toLowerCase()
    .replace(/[^a-z]+/g, ' ');
  if (SECRET_NAME.test(words)) return true;
  return /codes?\b/.test(words) && (typeof value === 'object' || !PUBLIC_CODE.test(String(value)));
}

// The lookbehinds limit where a match can begin. Without them, searching long texts, such as receipts
// of the billing store, would take too much time.
const QUERY = /(?<=[\w/])[?#][^\s"'<>)]+/g;
const USER_IN_URL = /(?<=:\/\/)[^\s"'<>/?#]+@/g;
const EMAIL_ADDRESS =
  /(?<![^\s"'<>(),;:=/@])[^\s"'<>(),;:=/@]+(?:@|%40)[\w-]+(?:\.[\w-]+)*\.[a-z]{2,}/gi;
const WORDS_AND_DOTS = /[\w.=-]+/g;
const SIGNED_TOKEN = /(?:^|[.=])eyJ/;
const LONG_WORD = /[\w-]{32,}/g;
/** Names with a value that may be secret: "pin=1234", "Authorization: Bearer abc". */
const NAMED_VALUE =
  /(?<![\w-])(?=[\w-]*(?:pin|key|cookie|receipt|signature|credential|token|secret|pass|pwd|auth|code))(([\w-]+)(?![\w-])["']?\s*[:=]\s*)("[^"]*"|'[^']*'|(?:(?:Bearer|Basic)\s+)?[^\s"',;&)}\]]+)/gi;
const BEARER = /\b(Bearer\s+)[^\s"']+/gi;
/** Values in a sentence that may be secret: "the pin was 1234", "code AB12 has expired". */
const DESCRIBED_VALUE =
  /\b((pin|(?:[a-z]+[ -])?code|password)[^\w\n]{1,3}(?:[a-z]+[^\w\n]{1,3})?)((?=[\w-]{0,31}\d)[\w-]+)/gi;

/** Whether a word contains letters and digits, as generated keys do. */
const isRandom = (word: string) => /\d/.test(word) && /[a-z]/i.test(word);

function hideSecretsInText(text: string): string {
  const apiKey = getApiKey();
  const hideValue = (all: string, before: string, name: string, value: string) =>
    isSecret(name, value) ? before + HIDDEN : all;
  return (apiKey ? text.replaceAll(apiKey, HIDDEN) : text)
    .replace(USER_IN_URL, '')
    .replace(QUERY, '')
    .replace(EMAIL_ADDRESS, HIDDEN)
    .replace(WORDS_AND_DOTS, (words) => (SIGNED_TOKEN.test(words) ? HIDDEN : words))
    .replace(LONG_WORD, (word) => (isRandom(word) ? HIDDEN : word))
    .replace(NAMED_VALUE, hideValue)
    .replace(BEARER, `$1${HIDDEN}`)
    .replace(DESCRIBED_VALUE, hideValue);
}

/**
 * Parses a JSON text that contains an object or an array, so that secrets can be found by the names of
 * the fields. Returns undefined for other texts.
 */
function parseRecord(text: string): unknown {
  if (!/^\s*[[{]/.test(text)) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

function hideSecrets(value: unknown, depth: number): unknown {
  if (typeof value === 'string') {
    const record = parseRecord(value);
    return record ? JSON.stringify(hideSecrets(record, depth)) : hideSecretsInText(value);
  }
  if (typeof value !== 'object' || value === null) return value;
  if (depth === 0) return '…';
  if (Array.isArray(value)) return value.map((one) => hideSecrets(one, depth - 1));
  return Object.fromEntries(
    Object.entries(value).map(([name, field]) => [
      name,
      typeof (field ?? false) !== 'boolean' && isSecret(name, field)
        ? HIDDEN
        : hideSecrets(field, depth - 1),
    ]),
  );
}

/**
 * Hides secrets in a value, so that it can be sent to a service for logs or crash reports. Replaces
 * tokens, PINs, codes, passwords, keys and e-mail addresses, and removes the queries of URLs, also in
 * nested objects.
 */
export const withoutSecrets = <Value>(value: Value) => hideSecrets(value, MAX_DEPTH) as Value;
