import type { ContentBucket, ContentItem, ContentKey } from '../content/model';
import { keyOf } from '../content/normalise';
import { isContentVod } from '../content/predicates';
import { BucketType, ContentSection, RowTypes } from '../content/vocabulary';
import type { PagingInfo } from '../core/paging';
import type { SearchResult } from './actions';

type Texts = Partial<Record<'title' | 'description', string>>;

export interface SearchHit extends ContentItem {
  name?: string;
  /** Texts by locale, such as "en_US". */
  localisations?: Record<string, Texts>;
}

/** A response of the search service. `page` starts at 0. */
export interface SearchAnswer {
  hits: SearchHit[];
  page: number;
  nbPages: number;
}

/**
 * Returns the texts of a search result in the given locale. If there are none, returns those in the
 * same language, or else in English.
 */
function findTexts({ localisations }: SearchHit, locale: string | undefined): Texts {
  if (!locale || !localisations) return {};
  const wantedLocale = locale.replace('-', '_');
  const [language = wantedLocale] = wantedLocale.split('_');
  const similarLocale = Object.keys(localisations).find((other) => other.includes(language));
  return localisations[wantedLocale] ?? localisations[similarLocale ?? 'en_US'] ?? {};
}

function toItem(hit: SearchHit, locale: string | undefined): ContentItem {
  const texts = findTexts(hit, locale);
  return {
    ...hit,
    // Set `favourite` to false: the search index is the same for all viewers and doesn't contain their
    // favourites.
    ...(isContentVod(hit) && { favourite: false }),
    title: texts.title || hit.title || hit.name,
    description: texts.description || hit.description,
    vodCount: hit.videosCount,
  };
}

const normalizeData = ({ hits }: SearchAnswer, locale?: string): Record<ContentKey, ContentItem> =>
  Object.fromEntries(hits.map((hit) => [keyOf(hit), toItem(hit, locale)]));

const normalizeResponse = ({ hits, page, nbPages }: SearchAnswer, label: string): SearchResult => ({
  label,
  data: {
    ids: hits.map(keyOf),
    paging: { page, moreDataAvailable: page + 1 < nbPages, lastSeen: null },
  },
});

const normalizeResponses = (
  answers: SearchAnswer[],
  labels: string[],
  query: string,
  locale?: string,
) => ({
  query,
  results: answers.map((answer, index) => normalizeResponse(answer, labels[index] ?? '')),
  data: Object.assign({}, ...answers.map((answer) => normalizeData(answer, locale))) as Record<
    ContentKey,
    ContentItem
  >,
});

interface FoundItems {
  label: string;
  data: { contents: ContentItem[]; paging: PagingInfo };
}

const buildBucket = ({ label, data }: FoundItems): ContentBucket<ContentItem> => ({
  bucketId: `search-${label}-bucket`,
  contentList: data.contents,
  exid: null,
  name: label,
  paging: data.paging,
  section: ContentSection.SEARCH,
  type: BucketType.DYNAMIC,
  rowTypeData: {
    rowCount: 1,
    rowType: RowTypes.BASIC,
    hideMetadata: false,
    background: {
      gradientTop: false,
      gradientRight: false,
      gradientLeft: false,
      gradientBottom: false,
    },
  },
});

export const SearchTransformer = {
  normalizeData,
  normalizeResponse,
  normalizeResponses,
  buildBucket,
};
