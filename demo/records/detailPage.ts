import { type Genre, genres } from '../catalogue/genres';
import type { Item, Season, Series, Video } from '../catalogue/model';
import {
  localeOf,
  type TextKey,
  type Translated,
  textFor,
  texts,
  translated,
} from '../catalogue/texts';
import { pageAfter } from '../core/paging';
import type { ViewerCall } from '../core/routes';
import { labels } from '../labels/labels';
import { accessOf, isChild } from './access';
import { pictureOf, recordOf } from './records';
import { filterVisible } from './visibility';

/** An element of a title's page. Clients render it by its type. */
export interface PageElement {
  $type: string;
  $zone?: 'A' | 'B';
  attributes: Record<string, unknown>;
}

const ROW_SIZE = 20;

export const element = ($type: string, attributes: Record<string, unknown>): PageElement => ({
  $type,
  attributes,
});

export const textblock = (text: string) => element('textblock', { text });

export const textIn = (key: TextKey, call: ViewerCall) => textFor(call, texts[key]);

const colon = translated(': ', ': ', '\u202f: ', ': ', '：');

/** Returns a label with a value, such as "Episodes: 8", with the colon of the viewer's language. */
export const labelled = (key: TextKey, value: string | number, call: ViewerCall) =>
  `${textIn(key, call)}${textFor(call, colon)}${value}`;

export const genresIn = (all: Genre[], call: ViewerCall) =>
  all.map((genre) => textFor(call, genres[genre]));

/**
 * Formats a duration in the viewer's language, such as "1h 52m". Uses the labels with which clients
 * format the remaining time on the same page.
 */
export function formatDuration(minutes: number, { headers }: ViewerCall): string {
  const { hoursH, minutesM } = labels[localeOf(headers)];
  const parts = [
    [Math.floor(minutes / 60), hoursH],
    [minutes % 60, minutesM],
  ] as const;
  return parts
    .filter(([value]) => value > 0)
    .map(([value, unit]) => `${value}${unit}`)
    .join(' ');
}

interface Hero {
  item: Item;
  title?: string;
  description?: Translated;
  tags: (string | number)[];
  actions: PageElement[];
  /** Elements between the tags and the description. */
  content?: PageElement[];
}

export const hero = (
  call: ViewerCall,
  { item, title, description, tags, actions, content = [] }: Hero,
): PageElement => ({
  $zone: 'A',
  ...element('hero', {
    header: element('header', { text: title ?? item.title }),
    image: element('image', {
      source: pictureOf(call.origin, `${item.kind}/${item.id}/background.jpg`),
      resizeMode: 'cover',
    }),
    actions,
    content: [
      element('tagList', { tags: tags.map((tag) => textblock(String(tag))) }),
      ...content,
      textblock(textFor(call, description ?? item.description)),
    ],
  }),
});

export const belowHero = (...elements: PageElement[]): PageElement[] =>
  elements.map((one) => ({ $zone: 'B', ...one }));

interface Button {
  type: 'primary' | 'secondary' | 'tertiary';
  icon?: 'play' | 'resume' | 'restart' | 'favourite' | 'watchlist';
  text?: string;
  action: {
    type: 'play' | 'purchase' | 'favourites' | 'watchlist';
    data: Record<string, unknown>;
  };
}

export const button = (attributes: Button) => element('button', { ...attributes });

/**
 * Returns the main button of a title's page. It plays the title, or opens the sign-in or the plans that
 * the viewer needs for it. There is no button if none of these would help, for example for an event
 * that only other broadcasters may show.
 */
export function startButtons(
  item: Item,
  text: 'play' | 'resume' | 'watchLive',
  data: Record<string, unknown>,
  call: ViewerCall,
): PageElement[] {
  const { accessLevel, licenceIds = [] } = accessOf(item, call);
  const start = (key: TextKey, rest: Pick<Button, 'icon' | 'action'>) => [
    button({ type: 'primary', text: textIn(key, call), ...rest }),
  ];
  const unlock = { action: { type: 'purchase', data: { licenceIds } } } as const;
  if (accessLevel === 'GRANTED') {
    const icon = text === 'resume' ? 'resume' : 'play';
    return start(text, { icon, action: { type: 'play', data } });
  }
  if (accessLevel === 'GRANTED_ON_SIGN_IN') return start('signIn', unlock);
  return licenceIds.length > 0 && !isChild(call.viewer) ? start('seePlans', unlock) : [];
}

export function watchlistButton(item: Item, call: ViewerCall) {
  const { id, type } = recordOf(item, call);
  return button({
    type: 'tertiary',
    icon: 'watchlist',
    text: textIn('addToWatchlist', call),
    action: { type: 'watchlist', data: { id, type } },
  });
}

/**
 * Returns a row with the first videos of a playlist or season. Clients load more from the endpoint of
 * the playlist or season, with the cursor in `paging`.
 */
export function row(type: 'playlist' | 'season', id: number, videos: Video[], call: ViewerCall) {
  const { items, paging } = pageAfter(filterVisible(videos, call), null, ROW_SIZE);
  const records = items.map((video) => recordOf(video, call));
  return element('bucket', { id, type, items: records, paging });
}

/**
 * Returns the tabs with the current season of a series and the following ones. Clients request the
 * earlier seasons separately.
 */
export function seasonTabs(series: Series, current: Season, call: ViewerCall) {
  const seasons = filterVisible(series.seasons, call);
  const tabsBefore = pageAfter(seasons, null, seasons.indexOf(current));
  const { items, paging } = pageAfter(seasons, tabsBefore.paging.lastSeen, ROW_SIZE);
  const records = items.map((season) => recordOf(season, call));
  return element('series', {
    id: series.id,
    type: 'series',
    seasons: { items: records, paging },
    paging,
  });
}
