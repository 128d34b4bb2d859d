import { all } from 'country-codes-list';

/** Every country by its two letters. */
export const countriesData = Object.fromEntries(
  all().map((country) => [country.countryCode as string, country]),
);
