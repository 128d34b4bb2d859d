import type { Genre } from '../genres';
import type { Video } from '../model';

type Film = Omit<Video, 'kind' | 'genres'> & { genres?: Genre[] };

/** Creates films that share their main genre. Each film can have further genres. */
export const createFilms = (genre: Genre, films: Film[]): Video[] =>
  films.map((film) => ({ ...film, kind: 'video', genres: [genre, ...(film.genres ?? [])] }));
