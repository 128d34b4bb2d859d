import { isPresent, withoutNulls } from '../../../foundation/withoutNulls';

const texts = new Set([
  ...['title', 'description', 'tagline', 'ctaText'],
  // Fields of programmes in the guide.
  ...['programme', 'episode', 'genre', 'thumbnailImage'],
]);
/**
 * Fields with entries that the tenant names, such as parameters for ad requests. An entry can have the
 * name of a text without being one: "genre" may be a list.
 */
const tenantFields = new Set(['daiKeyValues', 'metaFields']);
const isText = (name: string, parent: string) =>
  !tenantFields.has(parent) && (texts.has(name) || name.endsWith('Url'));

/**
 * Removes null fields from a response, and texts and URLs that aren't strings, so that components
 * needn't check them. Only the cursor `lastSeen` may still be null.
 */
export const withoutInvalidFields = <Value>(answer: Value): Value =>
  withoutNulls(
    answer,
    ([name, value], parent) =>
      isPresent([name, value]) && (typeof value === 'string' || !isText(name, parent)),
  );
