import type { Art, Season, Series, Video } from '../model';
import { type Translated, translated, unchanged } from '../texts';

interface Written {
  id: number;
  title: string;
  description: Translated;
  art: Art;
  genres: Series['genres'];
  rating: string;
  /** About how long an episode is. */
  minutes: number;
  licenceId?: number;
  /** Where its episodes take place, in turn. */
  scenes: Art['scene'][];
  seasons: {
    /** Unless it is called by its number. */
    name?: Translated;
    description: Translated;
    year: number;
    /** Titles with their descriptions, in the order of the story. */
    episodes: Record<string, string>;
  }[];
}

const lights: Art['light'][] = ['day', 'dusk', 'storm', 'dawn', 'night', 'neon'];

const inTurn = <T>(list: readonly T[], turn: number, otherwise: T): T =>
  list[turn % list.length] ?? otherwise;

const numbered = (number: number) =>
  translated(
    `Season ${number}`,
    `Staffel ${number}`,
    `Saison ${number}`,
    `الموسم ${number}`,
    `シーズン${number}`,
  );

/** A series as it is written down: seasons and episodes get their ids by position. */
export function seriesOf({ seasons, ...series }: Written): Series {
  const { id, art, genres, rating, minutes, licenceId, scenes } = series;

  const artOf = (turn: number): Art => ({
    ...art,
    scene: inTurn(scenes, turn, art.scene),
    // One further on each time round, or a scene would always have the same light.
    light: inTurn(lights, turn + Math.floor(turn / scenes.length), art.light),
  });

  return {
    kind: 'series',
    id,
    title: series.title,
    description: series.description,
    art,
    genres,
    seasons: seasons.map((written, index): Season => {
      const number = index + 1;
      const { name = numbered(number), description, year, episodes } = written;
      const before = seasons
        .slice(0, index)
        .reduce((sum, season) => sum + Object.keys(season.episodes).length, 0);
      const seasonId = id * 100 + number;
      return {
        kind: 'season',
        id: seasonId,
        seriesId: id,
        number,
        title: name.en_US,
        name,
        description,
        art: artOf(index),
        episodes: Object.entries(episodes).map(
          ([title, about], position): Video => ({
            kind: 'video',
            id: seasonId * 100 + position + 1,
            title,
            description: unchanged(about),
            art: artOf(before + position),
            minutes: minutes + ((position * 3 + index) % 5) - 2,
            year,
            genres,
            rating,
            ...(licenceId && { licenceId }),
          }),
        ),
      };
    }),
  };
}
