import { comedy } from './films/comedy';
import { documentaries } from './films/documentaries';
import { drama } from './films/drama';
import { food } from './films/food';
import { kids } from './films/kids';
import { music } from './films/music';
import { nature } from './films/nature';
import { news } from './films/news';
import { sport } from './films/sport';
import { thrillers } from './films/thrillers';
import type { Playlist, Series, Video } from './model';
import { buttonAndMoss } from './series/buttonAndMoss';
import { emergencyContact } from './series/emergencyContact';
import { fiveMinuteAtlas } from './series/fiveMinuteAtlas';
import { handsThatKnow } from './series/handsThatKnow';
import { houseOfOrlow } from './series/houseOfOrlow';
import { lastOnTheTable } from './series/lastOnTheTable';
import { plotTwelve } from './series/plotTwelve';
import { theCorranFiles } from './series/theCorranFiles';
import { theLongTable } from './series/theLongTable';
import { theNightDesk } from './series/theNightDesk';
import { theQuietColony } from './series/theQuietColony';
import { wildHours } from './series/wildHours';

export { channels } from './channels';

export const films: Video[] = [
  ...drama,
  ...thrillers,
  ...comedy,
  ...documentaries,
  ...nature,
  ...food,
  ...music,
  ...kids,
  ...sport,
  ...news,
];

export const series: Series[] = [
  theCorranFiles,
  plotTwelve,
  theQuietColony,
  theLongTable,
  houseOfOrlow,
  wildHours,
  theNightDesk,
  buttonAndMoss,
  lastOnTheTable,
  handsThatKnow,
  emergencyContact,
  fiveMinuteAtlas,
];

export const playlists: Playlist[] = [];
