import { isPresent, withoutNulls } from '../../../foundation/withoutNulls';

const texts = new Set(['title', 'description', 'tagline', 'ctaText']);
const isText = (name: string) => texts.has(name) || name.endsWith('Url');

/**
 * Removes invalid fields from a response, so that components needn't check them. These are texts and
 * URLs that aren't strings, and fields that are null, except the cursor `lastSeen`.
 */
export const withoutInvalidFields = <Value>(answer: Value): Value =>
  withoutNulls(
    answer,
    ([name, value]) => isPresent([name, value]) && (typeof value === 'string' || !isText(name)),
  );
