import { liveEventsAt } from '../catalogue/events';
import { genres } from '../catalogue/genres';
import { programmesBetween } from '../catalogue/guide';
import type { Programme } from '../catalogue/model';
import { type Translated, unchanged } from '../catalogue/texts';
import { channels } from '../catalogue/titles';
import { DAY } from '../core/clock';
import { nobody, type PublicCall, publicRecordOf } from '../records/publicRecords';
import { programmeRecord } from '../records/records';

interface Announcement {
  /** The end of the channel's name. */
  subject: 'events_live' | 'events_not_live' | 'epg_now_playing';
  message: unknown;
}

const localised = (text: Translated) => ({ localisedValues: text });

function localisedProgramme(programme: Programme, call: PublicCall) {
  return {
    ...programmeRecord(programme, { ...call, viewer: nobody, headers: {} }),
    programme: localised(unchanged(programme.title)),
    episode: localised(unchanged(programme.episode)),
    description: localised(programme.description),
    genre: localised(genres[programme.genre]),
  };
}

function programmesThatBegan(since: number, call: PublicCall) {
  const now = call.world.clock.now();
  return channels.flatMap((channel) => {
    const [current, next] = programmesBetween(channel.id, now, now + DAY);
    if (!current || !next || current.start <= since) return [];
    return {
      liveEventId: channel.eventId,
      defaultLocale: { language: 'en', region: 'US' },
      currentProgramme: localisedProgramme(current, call),
      nextProgramme: localisedProgramme(next, call),
    };
  });
}

/** What has changed on air and still holds: an event that came and went is not worth a word. */
export function announcementsSince(since: number, call: PublicCall): Announcement[] {
  const now = call.world.clock.now();
  const begun = liveEventsAt(now).filter(({ onAir }) => onAir > since);
  const over = liveEventsAt(since).filter(({ end }) => end <= now);
  const programmingInfo = programmesThatBegan(since, call);
  return [
    ...over.map((event) => ({
      subject: 'events_not_live' as const,
      message: publicRecordOf(event, call),
    })),
    ...begun.map((event) => ({
      subject: 'events_live' as const,
      message: publicRecordOf(event, call),
    })),
    ...(programmingInfo.length > 0
      ? [{ subject: 'epg_now_playing' as const, message: JSON.stringify({ programmingInfo }) }]
      : []),
  ];
}
