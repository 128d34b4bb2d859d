type Countries = typeof import('./countriesData').countriesData;

let countries: Countries | undefined;

/**
 * Loads the list of all countries. Call it when a form opens: the list is large, so it isn't loaded at
 * start-up.
 * @public For forms that ask for a phone number.
 */
export async function loadCountries(): Promise<Countries> {
  countries ??= (await import('./countriesData')).countriesData;
  return countries;
}

/**
 * Returns the calling code of a country, such as "49". Undefined until `loadCountries` has finished.
 */
export const getCallingCode = (countryCode: string | undefined) =>
  countryCode ? countries?.[countryCode]?.countryCallingCode : undefined;

/**
 * Returns a phone number in international format, such as "+4930123".
 * @public For forms that ask for a phone number.
 */
export const parsePhoneNumber = (callingCode: string | undefined, number: string): string =>
  `+${callingCode ?? ''}${number}`.replace(/\s/g, '');
