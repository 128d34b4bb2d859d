type Text = 'description' | 'episode' | 'genre' | 'programme';

/** A programme of the guide as the platform sends it. */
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
  localisedValues: Record<string, string>;
}

/** A programme as a real-time message brings it: in every language of the realm. */
export type MessageProgramme = Omit<ProgrammeRecord, Text> & Partial<Record<Text, LocalisedText>>;

const texts: Text[] = ['description', 'episode', 'genre', 'programme'];

/** The text in the viewer's locale, else in their language, else in the first there is. */
function textIn(locale: string, { localisedValues }: LocalisedText): string | undefined {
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
