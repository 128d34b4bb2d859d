import { all } from 'country-codes-list';

/** All countries by their ISO code, such as "DE". */
export const countriesData = Object.fromEntries(
  all().map((country) => [country.countryCode as string, country]),
);
