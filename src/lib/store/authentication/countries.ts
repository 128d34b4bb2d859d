type Countries = typeof import('./countriesData').countriesData;

let countries: Countries | undefined;

/**
 * The table of all countries is large and only forms need it: they load it when they open.
 * @public For forms that ask for a phone number.
 */
export async function loadCountries(): Promise<Countries> {
  countries ??= (await import('./countriesData')).countriesData;
  return countries;
}

/** Nothing before the table has come. */
export const callingCodeOf = (countryCode: string | undefined) =>
  countryCode ? countries?.[countryCode]?.countryCallingCode : undefined;

/**
 * A phone number as it is dialled from anywhere.
 * @public For forms that ask for one.
 */
export const parsePhoneNumber = (callingCode: string | undefined, number: string): string =>
  `+${callingCode ?? ''}${number}`.replace(/\s/g, '');
