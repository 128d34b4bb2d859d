/*
 * Builds the sport page for a given moment. Events of the coming week are fetched once, then serve
 * two purposes: the first fight night becomes the hero even if it is already running, while the
 * league rows list what has yet to begin. The live row is queried separately and leaves out events
 * that belong to a channel; the sport channels have their own guide row.
 */
import { DAY, HOUR } from '../../core/clock';
import { channels } from '../channels';
import { eventsStarting, liveEventsAt } from '../events';
import { sport as stories } from '../films/sport';
import { FIGHT_NIGHT } from '../fixtures/competitions';
import type { LiveEvent, Row, Section } from '../model';
import { lastOnTheTable } from '../series/lastOnTheTable';
import { episodesOf } from '../series/series';
import { texts, translated, unchanged } from '../texts';

/**
 * The row follows the order of the channel list, not of these titles.
 */
const sportChannels = channels.filter(({ title }) =>
  ['Touchline', 'Paddock', 'Corner'].includes(title),
);

/**
 * Each entry is both the visible row name and the key compared with an event's league, so the
 * spelling has to match exactly. The position determines the exid: the first league gets
 * "sport-league-1", and inserting one before it shifts the rest.
 */
const leagues = ['Crown League', 'Skyline Basketball', 'Northern Ice', 'Tour of the Three Valleys'];

/**
 * Returns the event with texts for a hero: a short title, and a general description that is translated.
 */
export const withHeroTexts = (event: LiveEvent): LiveEvent => ({
  ...event,
  title: event.title.replace(/.*: /, ''),
  description: translated(
    'Nobody knows how it will end. That is why we watch.',
    'Keiner weiß, wie es ausgeht. Genau deshalb schauen wir zu.',
    'Personne ne connaît la fin. C’est bien pour ça qu’on regarde.',
    'لا أحد يعرف كيف ستنتهي. ولهذا نشاهد.',
    '結末は誰も知りません。だから面白い。',
  ),
});

/**
 * A fight night that began two hours ago and lasts another hour is still the hero; once its end is
 * reached, the next one takes over.
 */
export function sport(now: number): Omit<Section, 'name'> {
  // Include events of the last three hours, so that the page displays a fight night at the top until it
  // ends.
  const week = eventsStarting(now - 3 * HOUR, now + 7 * DAY, now).filter(({ end }) => end > now);
  // Without this second filter, the league rows would list running events as upcoming. An event
  // that starts exactly now is left out.
  const upcoming = week.filter(({ start }) => start > now);

  // The hero's title loses everything up to the last colon followed by a space, so "A: B: C"
  // becomes "C"; a title without one stays as it is.
  return {
    title: texts.sport,
    heroes: week
      .filter(({ league }) => league === FIGHT_NIGHT)
      .slice(0, 1)
      .map((item) => ({
        item: withHeroTexts(item),
        callToAction: translated(
          'See the card',
          'Alle Kämpfe',
          'Voir les combats',
          'شاهد النزالات',
          '対戦カードを見る',
        ),
      })),
    rows: [
      {
        exid: 'sport-live',
        name: translated('On now', 'Läuft gerade', 'En ce moment', 'يُعرض الآن', '配信中'),
        type: 'LIVE',
        items: liveEventsAt(now).filter(({ channelId }) => !channelId),
      },
      ...leagues.map(
        (name, index): Row => ({
          exid: `sport-league-${index + 1}`,
          name: unchanged(name),
          type: 'UPCOMING',
          items: upcoming.filter(({ league }) => league === name),
        }),
      ),
      {
        exid: 'sport-stories',
        name: translated(
          'After the whistle',
          'Nach dem Abpfiff',
          'Après le coup de sifflet',
          'بعد صافرة النهاية',
          '試合終了のあとで',
        ),
        type: 'VOD_VIDEO',
        items: stories,
      },
      {
        exid: 'sport-guide',
        name: translated(
          'Sport channels',
          'Sportsender',
          'Chaînes de sport',
          'القنوات الرياضية',
          'スポーツチャンネル',
        ),
        type: 'EPG',
        items: sportChannels,
      },
      {
        exid: 'sport-season',
        name: unchanged(lastOnTheTable.title),
        type: 'VOD_VIDEO',
        items: episodesOf(lastOnTheTable),
      },
    ],
  };
}
