import type { Art, Season, Series, Video } from '../model';
import { type Translated, translated, unchanged } from '../texts';

interface SeriesDefinition {
  id: number;
  title: string;
  description: Translated;
  art: Art;
  genres: Series['genres'];
  rating: string;
  /** Approximate duration of an episode. */
  minutes: number;
  licenceId?: number;
  /** The scenes for the images of the episodes. Each episode gets the next scene. */
  scenes: Art['scene'][];
  seasons: {
    /** Name of the season. By default, it is "Season" with the season's number. */
    name?: Translated;
    description: Translated;
    year: number;
    /** Descriptions of the episodes by their titles, in the order of the story. */
    episodes: Record<string, string>;
  }[];
}

const lights: Art['light'][] = ['day', 'dusk', 'storm', 'dawn', 'night', 'neon'];

const pickInTurn = <T>(list: readonly T[], turn: number, otherwise: T): T =>
  list[turn % list.length] ?? otherwise;

const seasonNameOf = (number: number) =>
  translated(
    `Season ${number}`,
    `Staffel ${number}`,
    `Saison ${number}`,
    `الموسم ${number}`,
    `シーズン${number}`,
  );

/** Creates a series. The ids of its seasons and episodes follow from their positions. */
export function createSeries({ seasons, ...series }: SeriesDefinition): Series {
  const { id, art, genres, rating, minutes, licenceId, scenes } = series;

  const artOf = (turn: number): Art => ({
    ...art,
    scene: pickInTurn(scenes, turn, art.scene),
    // Shift the light each time that the scenes repeat, so that a scene doesn't always have the same
    // light.
    light: pickInTurn(lights, turn + Math.floor(turn / scenes.length), art.light),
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
      const { name = seasonNameOf(number), description, year, episodes } = written;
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
