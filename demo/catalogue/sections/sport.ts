import { DAY, HOUR } from '../../core/clock';
import { channels } from '../channels';
import { eventsStarting, liveEventsAt } from '../events';
import { sport as stories } from '../films/sport';
import { FIGHT_NIGHT } from '../fixtures/competitions';
import type { Row, Section } from '../model';
import { lastOnTheTable } from '../series/lastOnTheTable';
import { unchanged } from '../texts';

const stations = channels.filter(({ title }) => ['Touchline', 'Paddock', 'Corner'].includes(title));

const leagues = ['Crown League', 'Skyline Basketball', 'Northern Ice', 'Tour of the Three Valleys'];

export function sport(now: number): Omit<Section, 'name'> {
  // A fight night that has begun stays on top until it is over.
  const week = eventsStarting(now - 3 * HOUR, now + 7 * DAY, now).filter(({ end }) => end > now);
  const upcoming = week.filter(({ start }) => start > now);

  return {
    title: unchanged('Sport'),
    heroes: week
      .filter(({ league }) => league === FIGHT_NIGHT)
      .slice(0, 1)
      .map((item) => ({ item, callToAction: unchanged('See the card') })),
    rows: [
      {
        exid: 'sport-live',
        name: unchanged('On now'),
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
        name: unchanged('After the whistle'),
        type: 'VOD_VIDEO',
        items: stories,
      },
      { exid: 'sport-guide', name: unchanged('Sport channels'), type: 'EPG', items: stations },
      {
        exid: 'sport-season',
        name: unchanged(lastOnTheTable.title),
        type: 'VOD_VIDEO',
        items: lastOnTheTable.seasons.flatMap(({ episodes }) => episodes),
      },
    ],
  };
}
