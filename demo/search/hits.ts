import { americanRatings, minAgeOf } from '../catalogue/ages';
import { eventsStarting, liveEventsAt } from '../catalogue/events';
import { type Genre, genres, type Sport } from '../catalogue/genres';
import type { Item, LiveEvent, Video } from '../catalogue/model';
import { type Locale, locales, type Translated } from '../catalogue/texts';
import { films, playlists, series } from '../catalogue/titles';
import { DAY } from '../core/clock';
import { type PublicCall, publicRecordOf } from '../records/publicRecords';
import { titlesOf } from '../records/records';
import { type SearchableText, wordsOf } from './words';

interface Entry {
  item: Item;
  text: SearchableText;
}

const descriptions = [...series, ...films, ...playlists].map(({ description }) => description);

/** Returns the words that occur in at least a tenth of the descriptions in a language. */
function frequentWordsIn(locale: Locale): Set<string> {
  const words = descriptions.flatMap((description) => [...new Set(wordsOf(description[locale]))]);
  const counts = new Map<string, number>();
  for (const word of words) counts.set(word, (counts.get(word) ?? 0) + 1);
  const isFrequent = (word: string) => (counts.get(word) ?? 0) >= descriptions.length / 10;
  return new Set(words.filter(isFrequent));
}

/**
 * Frequent words, by language, that find no descriptions. Otherwise the English word "die" would find
 * all German descriptions, where it is an article.
 */
const ignoredWords = new Map<Locale, Set<string>>(
  locales.filter((locale) => locale !== 'en_US').map((locale) => [locale, frequentWordsIn(locale)]),
);

/** Typed words that a title may lack, so that "das Meer" finds the same descriptions as "Meer". */
export const optionalWords: ReadonlySet<string> = new Set(
  [...ignoredWords.values()].flatMap((words) => [...words]),
);

/** Returns the words of a text in all languages, without the frequent words that find no descriptions. */
const translatedWordsOf = (text: Translated): string[] =>
  locales.flatMap((locale) =>
    wordsOf(text[locale]).filter((word) => !ignoredWords.get(locale)?.has(word)),
  );

const namesOf = (kinds: readonly Genre[]) => kinds.flatMap((kind) => Object.values(genres[kind]));

const entryOf = (item: Item, about: (string | undefined)[] = []): Entry => ({
  item,
  text: {
    title: wordsOf(item.title),
    about: wordsOf(about.join(' ')),
    description: translatedWordsOf(item.description),
  },
});

const videoEntry = (video: Video, ...about: string[]) =>
  entryOf(video, [...about, ...namesOf(video.genres), ...(video.tags ?? []), String(video.year)]);

/** Other words by which viewers search for a sport. */
const synonyms: Partial<Record<Sport, string>> = { 'Mixed martial arts': 'boxing fights MMA' };

const eventEntry = (event: LiveEvent) =>
  entryOf(event, [
    ...namesOf(event.sport ? [event.sport] : []),
    event.sport && synonyms[event.sport],
    event.league,
    ...(event.bouts ?? []).map(({ title }) => title),
  ]);

const onDemandEntries: Entry[] = [
  ...series.map((one) => entryOf(one, namesOf(one.genres))),
  ...films.map((film) => videoEntry(film)),
  ...playlists.map((playlist) => entryOf(playlist)),
  ...series.flatMap((one) =>
    one.seasons.flatMap((season) => [
      entryOf(season, [one.title, ...namesOf(one.genres)]),
      ...season.episodes.map((episode) => videoEntry(episode, one.title)),
    ]),
  ),
];

/**
 * Returns all titles that viewers can find at a certain time: titles on demand, live events, and events
 * of the next three days.
 */
export const entriesAt = (now: number): Entry[] => [
  ...[...liveEventsAt(now), ...eventsStarting(now + 1, now + 3 * DAY)].map(eventEntry),
  ...onDemandEntries,
];

/**
 * Returns the additional fields of a search result. The search index has its own names for the types.
 */
function typeFieldsOf(item: Item): { type: string; [field: string]: unknown } {
  switch (item.kind) {
    case 'video':
      return { type: 'VOD_VIDEO' };
    case 'season':
      return { type: 'VOD_SEASON', videosCount: item.episodes.length };
    case 'series':
      return { type: 'VOD_SERIES', seasonsCount: item.seasons.length };
    case 'playlist':
      return { type: 'VOD_PLAYLIST', videosCount: item.videos.length };
    case 'event':
      return { type: 'LIVE_EVENT' };
    default:
      return { type: item.kind };
  }
}

/** Returns a title in the format of the search service. */
export function hitOf(item: Item, call: PublicCall): Record<string, unknown> {
  const titles = titlesOf(item);
  const typeFields = typeFieldsOf(item);
  return {
    objectID: `${typeFields.type}.${item.id}`,
    ...publicRecordOf(item, call),
    ...typeFields,
    ratings: { US: [americanRatings[minAgeOf(item)]] },
    localisations: Object.fromEntries(
      locales.map((locale) => [
        locale,
        { title: titles[locale], description: item.description[locale] },
      ]),
    ),
  };
}
