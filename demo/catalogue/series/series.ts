/*
 * Gathers the finished series of the catalogue in one list and flattens a series into its
 * episodes. The series are already built by the time the list is made, because each imported
 * module creates its own on loading.
 */
import type { Series } from '../model';
import { buttonAndMoss } from './buttonAndMoss';
import { emergencyContact } from './emergencyContact';
import { fiveMinuteAtlas } from './fiveMinuteAtlas';
import { handsThatKnow } from './handsThatKnow';
import { houseOfOrlow } from './houseOfOrlow';
import { lastOnTheTable } from './lastOnTheTable';
import { plotTwelve } from './plotTwelve';
import { theCorranFiles } from './theCorranFiles';
import { theLongTable } from './theLongTable';
import { theNightDesk } from './theNightDesk';
import { theQuietColony } from './theQuietColony';
import { wildHours } from './wildHours';

/**
 * The order is chosen by hand and doesn't follow the ids: 205 is second, 202 fifth and 209 last. A
 * new series has to be imported and entered here to be part of the list. Its id must differ from
 * the others, since the ids of its seasons and episodes are derived from it.
 */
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

/**
 * Joins the episode lists season by season, so the result keeps the order of the story: for
 * houseOfOrlow it has 16 videos, with 2020201 straight after 2020108. The array is new on each
 * call, but holds the same video objects as the series. A series without seasons gives an empty
 * array.
 */
export const episodesOf = ({ seasons }: Series) => seasons.flatMap(({ episodes }) => episodes);
