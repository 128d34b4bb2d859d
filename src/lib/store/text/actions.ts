import { creators } from '../core/actions';

export interface Texts {
  defaultLocale?: { language?: string; region?: string };
  /** By locale, then by key. */
  translations: Record<string, Record<string, string> | undefined>;
}

const action = creators('Text');
export const TextActions = {
  /** Asks for the texts of these keys. */
  fetchRequest: action<string[]>('FETCH_REQUEST'),
  fetchSuccess: action<Texts>('FETCH_SUCCESS'),
  fetchFailure: action('FETCH_FAILURE'),
};
