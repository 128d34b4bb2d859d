import type { EpgProgramme } from './model';

type Text = 'description' | 'episode' | 'genre' | 'programme';

/** A programme of the guide as the service sends it. */
export interface ProgrammeRecord extends Partial<Record<Text, string>> {
  id?: number;
  /** ISO-8601 text or epoch milliseconds. */
  startDate: string | number;
  endDate: string | number;
  /** In milliseconds. */
  duration?: number;
  live?: string;
  thumbnailUrl?: string;
  vodId?: number;
}

interface LocalisedText {
  /** Texts by locale: "en_US". */
  localisedValues?: Record<string, string>;
}

/** A programme as a real-time message brings it: in every language of the realm. */
export type MessageProgramme = Omit<ProgrammeRecord, Text> & Partial<Record<Text, LocalisedText>>;

const texts: Text[] = ['description', 'episode', 'genre', 'programme'];

/** The text in the viewer's locale, else in their language, else in the first there is. */
function textIn(locale: string, { localisedValues = {} }: LocalisedText): string | undefined {
  const locales = Object.keys(localisedValues);
  const language = locale.slice(0, 2);
  const closest =
    locales.find((key) => key === locale) ??
    locales.find((key) => key.startsWith(language)) ??
    locales[0];
  return closest && localisedValues[closest];
}

const timeOf = (date: string | number) => new Date(date).getTime();

export function getProgrammeFromMessage(
  programme: MessageProgramme,
  locale: string,
): ProgrammeRecord {
  const localised = texts.flatMap((name) => {
    const text = programme[name];
    return text ? [[name, textIn(locale, text)]] : [];
  });
  return {
    ...programme,
    duration: Math.floor(timeOf(programme.endDate) - timeOf(programme.startDate)),
    ...Object.fromEntries(localised),
  };
}

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
export const time1day = 24 * HOUR;
/** What stands before the first programme of a lone guide row. */
const LEAD = 90 * MINUTE;

/** Stands where nothing is announced. */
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
 * Without what ended a day ago, since sets run for weeks. Whoever looks further back keeps what was on
 * from there, and the last one always stays: a channel without any would lose its row.
 */
export function recentOf(programmes: EpgProgramme[] = [], from = Date.now()): EpgProgramme[] {
  const reach = Math.min(from, Date.now() - time1day);
  return programmes.filter((one) => one.endDate >= reach || one === programmes.at(-1));
}

const filler = (id: string, startDate: number, endDate: number): EpgProgramme => ({
  ...PLACEHOLDER_EPG_PROGRAMME,
  id: Number(id),
  startDate,
  endDate,
});

/** Puts a filler into every gap of more than a minute between these two times. */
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
  const walked = isWindowed ? programmes.filter(touches) : programmes;

  return walked.flatMap((programme, index) => {
    const { startDate, endDate } = programme;
    const next = walked[index + 1]?.startDate || to;
    const isLate = index === 0 && startDate - from > MINUTE;
    return [
      ...(isLate ? [filler(`${endDate}0`, from, startDate)] : []),
      programme,
      ...(next - endDate > MINUTE ? [filler(`${startDate}${index}`, endDate, next)] : []),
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
  startDate: startDate - LEAD,
  endDate: startDate,
  duration: LEAD,
});
