type Position = 'before' | 'after';

/** For each currency: its symbol, the position of the symbol, and the English name. */
const currencies = {
  AED: ['د.إ', 'before', 'United Arab Emirates Dirham'],
  ARS: ['ARS$', 'before', 'Argentine Peso'],
  AUD: ['A$', 'before', 'Australian Dollar'],
  BRL: ['R$', 'before', 'Brazilian Real'],
  CAD: ['C$', 'before', 'Canadian Dollar'],
  CHF: ['Fr.', 'after', 'Swiss franc'],
  CLP: ['CLP$', 'before', 'Chilean Peso'],
  CNY: ['元', 'before', 'Chinese Yuan Renminbi'],
  DKK: ['kr', 'after', 'Danish Krona'],
  EUR: ['€', 'before', 'Euro'],
  GBP: ['£', 'before', 'Pound Sterling'],
  HKD: ['HK$', 'before', 'Hong Kong Dollar'],
  ILS: ['₪', 'before', 'Israeli Shekel'],
  INR: ['₹', 'before', 'Indian Rupee'],
  JPY: ['¥', 'before', 'Japanese Yen'],
  MXN: ['Mex$', 'before', 'Mexican Peso'],
  NOK: ['kr', 'after', 'Norwegian Krona'],
  NZD: ['NZ$', 'before', 'New Zealand Dollar'],
  PEN: ['S/.', 'before', 'Peruvian Sol'],
  PHP: ['₱', 'before', 'Philippine Peso'],
  PLN: ['zł', 'after', 'Polish Zloty'],
  RSD: ['din', 'after', 'Serbian Dinar'],
  RUB: ['₽', 'after', 'Russian Ruble'],
  SAR: ['SAR', 'after', 'Saudi Arabia Riyal'],
  SEK: ['kr', 'after', 'Swedish Krona'],
  THB: ['฿', 'before', 'Thai Baht'],
  TRY: ['₺', 'before', 'Turkish Lira'],
  USD: ['US$', 'before', 'US Dollar'],
  AMD: ['֏', 'before', 'Armenian Dram'],
  AZN: ['₼', 'after', 'Azerbaijani Manat'],
  BYN: ['Br', 'after', 'Belarusian Ruble'],
  GEL: ['₾', 'before', 'Georgian Lari'],
  KGS: ['com', 'after', 'Kyrgyzstani Som'],
  KZT: ['₸', 'after', 'Kazakhstani Tenge'],
  MDL: ['L', 'after', 'Moldovan Leu'],
  TJS: ['ЅM', 'after', 'Tajikistani Somoni'],
  UAH: ['₴', 'before', 'Ukrainian Hryvnia'],
  UZS: ["so'm", 'after', 'Uzbekistani Soʻm'],
  SGD: ['S$', 'before', 'Singapore Dollar'],
  EGP: ['E£', 'before', 'Egyptian Pound (EGP)'],
} satisfies Record<string, [symbol: string, position: Position, label: string]>;

export type CurrencyCode = keyof typeof currencies;

interface Currency {
  code: CurrencyCode;
  label: string;
  symbol: string;
  formatter: (amount: string) => string;
}

function mapCodes<Value>(toValue: (code: CurrencyCode) => Value) {
  const codes = Object.keys(currencies) as CurrencyCode[];
  return Object.fromEntries(codes.map((code) => [code, toValue(code)])) as Record<
    CurrencyCode,
    Value
  >;
}

/**
 * The codes of all currencies, such as "EUR".
 * @public For requests that contain a currency code.
 */
export const CurrencyKeys = mapCodes((code) => code) as { [Code in CurrencyCode]: Code };

/**
 * The symbol of each currency, such as "€".
 * @public For texts that contain a symbol without an amount.
 */
export const Currencies = mapCodes((code) => currencies[code][0]);

export const CURRENCIES = mapCodes((code): Currency => {
  const [symbol, , label] = currencies[code];
  return { code, label, symbol, formatter: (amount) => formatWithCurrency(amount, code) };
});

/**
 * All currencies, each with its code, name and symbol.
 * @public For forms in which the viewer chooses a currency.
 */
export const CURRENCY_LIST = Object.values(CURRENCIES);

const isCurrencyCode = (code: string): code is CurrencyCode => Object.hasOwn(currencies, code);

/** Formats an amount such as "9.99" with its currency. The digits stay as the service has sent them. */
export function formatWithCurrency(amount: string, code: string): string {
  const value = Number.parseFloat(amount);
  const sign = value < 0 ? '-' : '';
  const digits = Number.isNaN(value) ? 'NaN' : amount.replace('-', '');
  const [symbol, position] = isCurrencyCode(code) ? currencies[code] : [code, 'after'];
  return position === 'before' ? `${sign}${symbol}${digits}` : `${sign}${digits}${symbol}`;
}
