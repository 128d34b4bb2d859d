import { isPresent, withoutNulls } from '../../../foundation/withoutNulls';

const texts = new Set(['title', 'description', 'tagline', 'ctaText']);
const isText = (name: string) => texts.has(name) || name.endsWith('Url');

/**
 * Removes fields from a response that are null, and texts and URLs that aren't strings, so that
 * components needn't check them.
 */
export const withoutInvalidFields = <Value>(answer: Value): Value =>
  withoutNulls(
    answer,
    ([name, value]) => isPresent([name, value]) && (typeof value === 'string' || !isText(name)),
  );
