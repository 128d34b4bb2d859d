import { withoutInvalidFields } from '../core/withoutInvalidFields';
import type { EpgProgramme } from './model';

type Text = 'description' | 'episode' | 'genre' | 'programme';

/** A programme of the guide in the format of the service. */
export interface ProgrammeRecord extends Partial<Record<Text, string>> {
  id?: number;
  /** `startDate` and `endDate` are ISO 8601 texts or milliseconds since 1970. */
  startDate: string | number;
  endDate: string | number;
  /** In milliseconds. */
  duration?: number;
  live?: string;
  thumbnailUrl?: string;
  vodId?: number;
}

interface LocalisedText {
  /** The texts by locale, for example "en_US". */
  localisedValues?: Record<string, string>;
}

/** A programme in a real-time message. It contains its texts in all languages of the service. */
export type MessageProgramme = Omit<ProgrammeRecord, Text> & Partial<Record<Text, LocalisedText>>;

const texts: Text[] = ['description', 'episode', 'genre', 'programme'];

/**
 * Returns the text for a locale. If there is none, returns one in the same language, or else the first
 * text.
 */
function findText(locale: string, { localisedValues = {} }: LocalisedText): string | undefined {
  const available = Object.entries(localisedValues).filter(([, text]) => typeof text === 'string');
  const language = locale.slice(0, 2);
  const closest =
    available.find(([key]) => key === locale) ??
    available.find(([key]) => key.startsWith(language)) ??
    available[0];
  return closest?.[1];
}

const timeOf = (date: string | number) => new Date(date).getTime();

const getDuration = ({ startDate, endDate }: MessageProgramme) =>
  Math.floor(timeOf(endDate) - timeOf(startDate));

/** Whether the service has sent a programme with valid times, and not, for example, a text. */
export const isValidProgramme = (programme: MessageProgramme) =>
  !Number.isNaN(getDuration(programme));

export function getProgrammeFromMessage(
  programme: MessageProgramme,
  locale: string,
): ProgrammeRecord {
  const localised = texts.flatMap((name) => {
    const text = programme[name];
    return text ? [[name, findText(locale, text)]] : [];
  });
  return {
    ...withoutInvalidFields(programme),
    duration: getDuration(programme),
    ...Object.fromEntries(localised),
  };
}

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
export const time1day = 24 * HOUR;
/** Duration of the placeholder before a channel's first programme in the guide, in milliseconds. */
const PLACEHOLDER_DURATION_MS = 90 * MINUTE;

/** The fields of a placeholder, which fills a time without programmes in the guide. */
export const PLACEHOLDER_EPG_PROGRAMME = {
  description: '',
  episode: '',
  genre: '',
  programme: '',
  thumbnailUrl: '',
  duration: 0,
  placeholder: true,
} as const;

export const getProgrammeId = ({ id, startDate }: EpgProgramme) => `${id}.${startDate}`;

/**
 * Removes programmes that ended more than a day ago. If `from` is earlier, programmes since `from` are
 * kept. The last programme always stays, because the guide hides channels without programmes.
 */
export function removeOldProgrammes(
  programmes: EpgProgramme[] = [],
  from = Date.now(),
): EpgProgramme[] {
  const oldestEnd = Math.min(from, Date.now() - time1day);
  return programmes.filter((one) => one.endDate >= oldestEnd || one === programmes.at(-1));
}

const createPlaceholder = (id: string, startDate: number, endDate: number): EpgProgramme => ({
  ...PLACEHOLDER_EPG_PROGRAMME,
  id: Number(id),
  startDate,
  endDate,
});

/**
 * Adds placeholders for gaps of more than a minute: between programmes, before the first one (since
 * `from`) and after the last one (until `to`). With `isWindowed`, leaves out programmes that are more
 * than an hour outside this period.
 */
export function fillGaps(
  programmes: EpgProgramme[],
  from?: number,
  to?: number,
  isWindowed = false,
): EpgProgramme[] {
  if (!from || !to) return programmes;
  const [begin, end] = [from - HOUR, to + HOUR];
  const isInside = (time: number) => time >= begin && time <= end;
  const touches = ({ startDate, endDate }: EpgProgramme) =>
    isInside(startDate) || isInside(endDate) || (startDate <= begin && endDate >= end);
  const relevant = isWindowed ? programmes.filter(touches) : programmes;

  return relevant.flatMap((programme, index) => {
    const { startDate, endDate } = programme;
    const next = relevant[index + 1]?.startDate || to;
    const isLate = index === 0 && startDate - from > MINUTE;
    return [
      ...(isLate ? [createPlaceholder(`${endDate}0`, from, startDate)] : []),
      programme,
      ...(next - endDate > MINUTE
        ? [createPlaceholder(`${startDate}${index}`, endDate, next)]
        : []),
    ];
  });
}

export const getProgrammesWithinTimeRange = (
  programmes: EpgProgramme[],
  [start, end]: readonly [number, number],
  from?: number,
  to?: number,
): EpgProgramme[] =>
  fillGaps(programmes, from, to).filter(
    ({ startDate, endDate }) => startDate < end && endDate > start,
  );

export const generatePlaceholderProgramme = ({ startDate }: EpgProgramme): EpgProgramme => ({
  ...PLACEHOLDER_EPG_PROGRAMME,
  id: Math.floor(Math.random() * 10_001) + startDate,
  startDate: startDate - PLACEHOLDER_DURATION_MS,
  endDate: startDate,
  duration: PLACEHOLDER_DURATION_MS,
});
