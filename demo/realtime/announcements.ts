/*
 * Works out what to announce by comparing two moments: the caller's `since` and the present time
 * of the world's clock. Nothing is remembered between calls, so the caller has to carry `since`
 * forward itself. Event changes come from two snapshots of the live events, programme changes from
 * each channel's guide.
 */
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
  /** Last part of the name of the realtime channel. */
  subject: 'events_live' | 'events_not_live' | 'epg_now_playing';
  /**
   * A record object for the two event subjects, but a string of JSON for `epg_now_playing`.
   */
  message: unknown;
}

const localised = (text: Translated) => ({ localisedValues: text });

/**
 * The record is spread first, so that the four localised fields replace its plain ones of the same
 * name.
 */
function localisedProgramme(programme: Programme, call: PublicCall) {
  return {
    ...programmeRecord(programme, { ...call, viewer: nobody, headers: {} }),
    programme: localised(unchanged(programme.title)),
    episode: localised(unchanged(programme.episode)),
    description: localised(programme.description),
    genre: localised(genres[programme.genre]),
  };
}

function startedProgrammes(since: number, call: PublicCall) {
  const now = call.world.clock.now();
  return channels.flatMap((channel) => {
    const [current, next] = programmesBetween(channel.id, now, now + DAY);
    // With `since` at 1000, a programme that began at 1000 is skipped and one that began at 1001
    // is reported. A channel without a following programme is skipped as well.
    if (!current || !next || current.start <= since) return [];
    return {
      liveEventId: channel.eventId,
      defaultLocale: { language: 'en', region: 'US' },
      currentProgramme: localisedProgramme(current, call),
      nextProgramme: localisedProgramme(next, call),
    };
  });
}

/**
 * Returns messages about live events that have started or ended since a time, and about programmes that
 * have started. Leaves out events that have started and ended in between.
 */
export function announcementsSince(since: number, call: PublicCall): Announcement[] {
  const now = call.world.clock.now();
  // An event with `onAir` equal to `since` is left out here, whereas an `end` equal to `now`
  // counts as ended below.
  const startedEvents = liveEventsAt(now).filter(({ onAir }) => onAir > since);
  const endedEvents = liveEventsAt(since).filter(({ end }) => end <= now);
  const programmingInfo = startedProgrammes(since, call);
  return [
    ...endedEvents.map((event) => ({
      subject: 'events_not_live' as const,
      message: publicRecordOf(event, call),
    })),
    ...startedEvents.map((event) => ({
      subject: 'events_live' as const,
      message: publicRecordOf(event, call),
    })),
    ...(programmingInfo.length > 0
      ? [{ subject: 'epg_now_playing' as const, message: JSON.stringify({ programmingInfo }) }]
      : []),
  ];
}
