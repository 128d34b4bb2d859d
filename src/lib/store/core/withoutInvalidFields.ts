import { isSomething, withoutNulls } from '../../../foundation/withoutNulls';

const texts = new Set(['title', 'description', 'tagline', 'ctaText']);
const isText = (name: string) => texts.has(name) || name.endsWith('Url');

/** What the service sent of its titles, without what is null or a text that is none. */
export const withoutInvalidFields = <Value>(answer: Value): Value =>
  withoutNulls(
    answer,
    ([name, value]) => isSomething([name, value]) && (typeof value === 'string' || !isText(name)),
  );
