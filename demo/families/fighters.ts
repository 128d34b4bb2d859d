/*
 * Builds statistics of fighters from the demo's catalogue. Both routes share one handler, which
 * looks up each requested fighter and converts the catalogue's metric values to a profile that has
 * both systems of units. The list of past bouts is derived from the generated events at the time
 * of the request, so it changes as the service's clock advances.
 */
import { fighterById } from '../catalogue/catalogue';
import { eventsStarting } from '../catalogue/events';
import type { Fighter } from '../catalogue/model';
import { DAY } from '../core/clock';
import { requireFound } from '../core/http';
import { forViewer, type ViewerCall } from '../core/routes';
import { pictureOf } from '../records/records';

/**
 * Rounds to whole pounds: 70 kg / 0.4536 = 154.3, which gives 154.
 */
const inPounds = (kilograms: number) => Math.round(kilograms / 0.4536);
const inInches = (centimetres: number) => Math.round(centimetres / 2.54);

/**
 * A bout's id selects its entry, so both fighters' profiles show the same method: id 12 gives 12 %
 * 5 = 2, SUBMISSION. Changing the order or the length changes existing results.
 */
const methods = ['KO_TKO', 'DECISION_UNANIMOUS', 'SUBMISSION', 'DECISION_SPLIT', 'TKO_STOPPAGE'];

/** Returns the fighter's bouts of the last 30 days with their results, the latest first. */
function boutsOf(fighter: Fighter, { world }: ViewerCall) {
  // Events that are still running and repeats are left out below. Fighters are compared by
  // identity, so `fighter` must be the catalogue's own object, not a copy.
  const now = world.clock.now();
  return eventsStarting(now - 30 * DAY, now)
    .filter(({ end, isRepeat }) => end <= now && !isRepeat)
    .flatMap(({ start, bouts = [] }) => bouts.map((bout) => ({ ...bout, start })))
    .filter(({ red, blue }) => red === fighter || blue === fighter)
    .reverse()
    .map(({ id, start, red, blue }, index) => {
      const { firstName, lastName } = red === fighter ? blue : red;
      // Index 0 is the latest bout. With a streak of 2, the two latest bouts are wins and the
      // older ones losses, which keeps the list consistent with `winsStreak`.
      return {
        date: new Date(start).toISOString().slice(0, 10),
        outcome: index < fighter.streak ? 'WIN' : 'LOSS',
        winMethod: methods[id % methods.length],
        opponent: { firstName, lastName },
      };
    });
}

function profileOf(fighter: Fighter, call: ViewerCall) {
  const { id, firstName, lastName, age, kilograms, centimetres, reach, record } = fighter;
  const picture = (mediaType: string, name: string) => ({
    mediaType,
    imgUrl: pictureOf(call.origin, `fighter/${id}/${name}.jpg`),
  });
  return {
    fighterID: id,
    externalSource: { id },
    firstName,
    lastName,
    age,
    wins: record.wins,
    losses: record.losses,
    draws: record.draws,
    weight: inPounds(kilograms),
    weightMetric: kilograms,
    height: inInches(centimetres),
    heightMetric: centimetres,
    armReach: inInches(reach),
    armReachMetric: reach,
    fighterGallery: [
      picture('RED_CORNER', 'red'),
      picture('BLUE_CORNER', 'blue'),
      picture('PROFILE_PHOTO', 'profile'),
    ],
    fights: boutsOf(fighter, call),
    records: {
      winsStreak: fighter.streak,
      winsByKo: record.knockouts,
      winsBySubmission: record.submissions,
    },
    significantStrikes: { landedPerMin: fighter.strikesPerMinute },
    grappling: { takedownAvg: fighter.takedownsPerFight },
  };
}

/**
 * Reads each repeated `id` and keeps their order. A single unknown id fails the whole request, and
 * a query without ids gives an empty list.
 */
const profiles = (call: ViewerCall) =>
  call.query.getAll('id').map((id) => profileOf(requireFound(fighterById(id), 'fighter'), call));

/**
 * Endpoints with statistics of fighters. The path that ends with `/external` expects the ids of another
 * provider, which are the same in the demo.
 */
export const fightersRoutes = [
  forViewer.get('/api/v4/external-table/mma/fighter/profiles', profiles),
  forViewer.get('/api/v4/external-table/mma/fighter/profiles/external', profiles),
];
