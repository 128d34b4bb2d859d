import { isPresent, withoutNulls } from '../../../foundation/withoutNulls';

const texts = new Set([
  ...['title', 'description', 'tagline', 'ctaText'],
  // Fields of programmes in the guide.
  ...['programme', 'episode', 'genre', 'thumbnailImage'],
]);
const isText = (name: string) => texts.has(name) || name.endsWith('Url');

/**
 * Removes null fields from a response, and texts and URLs that aren't strings, so that components
 * needn't check them. Only the cursor `lastSeen` may still be null.
 */
export const withoutInvalidFields = <Value>(answer: Value): Value =>
  withoutNulls(
    answer,
    ([name, value]) => isPresent([name, value]) && (typeof value === 'string' || !isText(name)),
  );
