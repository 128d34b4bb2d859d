export { channels } from './channels';
export { films } from './films/films';
export { playlists } from './playlists';
export { series } from './series/series';
