import type { Genre } from '../genres';
import type { Video } from '../model';

type Film = Omit<Video, 'kind' | 'genres'> & { genres?: Genre[] };

/** The films of one genre; each may name further ones. */
export const filmsOf = (genre: Genre, films: Film[]): Video[] =>
  films.map((film) => ({ ...film, kind: 'video', genres: [genre, ...(film.genres ?? [])] }));
