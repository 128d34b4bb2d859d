import { americanRatings, minAgeOf } from '../catalogue/ages';
import { eventsStarting, liveEventsAt } from '../catalogue/events';
import { type Genre, genres, type Sport } from '../catalogue/genres';
import type { Item, LiveEvent, Video } from '../catalogue/model';
import { type Locale, locales, type Translated } from '../catalogue/texts';
import { films, playlists, series } from '../catalogue/titles';
import { DAY } from '../core/clock';
import { type PublicCall, publicRecordOf } from '../records/publicRecords';
import { titlesOf } from '../records/records';
import { type Searchable, wordsOf } from './words';

interface Entry {
  item: Item;
  text: Searchable;
}

const described = [...series, ...films, ...playlists].map(({ description }) => description);

/** The words that are in at least every tenth description in this language. */
function frequentWordsIn(locale: Locale): Set<string> {
  const words = described.flatMap((description) => [...new Set(wordsOf(description[locale]))]);
  const counts = new Map<string, number>();
  for (const word of words) counts.set(word, (counts.get(word) ?? 0) + 1);
  const isFrequent = (word: string) => (counts.get(word) ?? 0) >= described.length / 10;
  return new Set(words.filter(isFrequent));
}

/** The German article "die" is also an English word, which must not find every German description. */
const ignoredWords = new Map<Locale, Set<string>>(
  locales.filter((locale) => locale !== 'en_US').map((locale) => [locale, frequentWordsIn(locale)]),
);

/** The words that a text can be found by, in all languages. */
const wordsInAll = (text: Translated): string[] =>
  locales.flatMap((locale) =>
    wordsOf(text[locale]).filter((word) => !ignoredWords.get(locale)?.has(word)),
  );

const namesOf = (kinds: readonly Genre[]) => kinds.flatMap((kind) => Object.values(genres[kind]));

const entryOf = (item: Item, about: (string | undefined)[] = []): Entry => ({
  item,
  text: {
    title: wordsOf(item.title),
    about: wordsOf(about.join(' ')),
    description: wordsInAll(item.description),
  },
});

const videoEntry = (video: Video, ...about: string[]) =>
  entryOf(video, [...about, ...namesOf(video.genres), ...(video.tags ?? []), String(video.year)]);

/** What viewers type who look for a sport under another name. */
const alsoCalled: Partial<Record<Sport, string>> = { 'Mixed martial arts': 'boxing fights MMA' };

const eventEntry = (event: LiveEvent) =>
  entryOf(event, [
    ...namesOf(event.sport ? [event.sport] : []),
    event.sport && alsoCalled[event.sport],
    event.league,
    ...(event.bouts ?? []).map(({ title }) => title),
  ]);

const recorded: Entry[] = [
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

/** Everything that can be found: what is on demand, on air now or in the days to come. */
export const entriesAt = (now: number): Entry[] => [
  ...[...liveEventsAt(now), ...eventsStarting(now + 1, now + 3 * DAY)].map(eventEntry),
  ...recorded,
];

/** What a hit has beyond the title's record, its type first: the index names types in its own way. */
function ownFieldsOf(item: Item): { type: string; [field: string]: unknown } {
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

/** A title as the hosted search gives it. */
export function hitOf(item: Item, call: PublicCall): Record<string, unknown> {
  const titles = titlesOf(item);
  const own = ownFieldsOf(item);
  return {
    objectID: `${own.type}.${item.id}`,
    ...publicRecordOf(item, call),
    ...own,
    ratings: { US: [americanRatings[minAgeOf(item)]] },
    localisations: Object.fromEntries(
      locales.map((locale) => [
        locale,
        { title: titles[locale], description: item.description[locale] },
      ]),
    ),
  };
}
