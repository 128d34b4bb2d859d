import { liveEventsAt } from '../catalogue/events';
import { genres } from '../catalogue/genres';
import { programmesBetween } from '../catalogue/guide';
import type { Programme } from '../catalogue/model';
import { type Translated, unchanged } from '../catalogue/texts';
import { channels } from '../catalogue/titles';
import { DAY } from '../core/clock';
import { nobody, type Place, publicRecordOf } from '../records/publicRecords';
import { programmeRecord } from '../records/records';

interface Announcement {
  /** The end of the channel's name. */
  subject: 'events_live' | 'events_not_live' | 'epg_now_playing';
  message: unknown;
}

const localised = (text: Translated) => ({ localisedValues: text });

function localisedProgramme(programme: Programme, place: Place) {
  return {
    ...programmeRecord(programme, { ...place, viewer: nobody, headers: {} }),
    programme: localised(unchanged(programme.title)),
    episode: localised(unchanged(programme.episode)),
    description: localised(programme.description),
    genre: localised(genres[programme.genre]),
  };
}

function programmesThatBegan(since: number, place: Place) {
  const now = place.world.clock.now();
  return channels.flatMap((channel) => {
    const [current, next] = programmesBetween(channel.id, now, now + DAY);
    if (!current || !next || current.start <= since) return [];
    return {
      liveEventId: channel.eventId,
      defaultLocale: { language: 'en', region: 'US' },
      currentProgramme: localisedProgramme(current, place),
      nextProgramme: localisedProgramme(next, place),
    };
  });
}

/** What has changed on air and still holds: an event that came and went is not worth a word. */
export function announcementsSince(since: number, place: Place): Announcement[] {
  const now = place.world.clock.now();
  const begun = liveEventsAt(now).filter(({ onAir }) => onAir > since);
  const over = liveEventsAt(since).filter(({ end }) => end <= now);
  const programmingInfo = programmesThatBegan(since, place);
  return [
    ...over.map((event) => ({
      subject: 'events_not_live' as const,
      message: publicRecordOf(event, place),
    })),
    ...begun.map((event) => ({
      subject: 'events_live' as const,
      message: publicRecordOf(event, place),
    })),
    ...(programmingInfo.length > 0
      ? [{ subject: 'epg_now_playing' as const, message: JSON.stringify({ programmingInfo }) }]
      : []),
  ];
}
