/*
 * Runs the three geo-block predicates together on one table of access levels and broadcaster
 * lists. Each row's triple follows the order of the calls in the test body.
 */
import { expect, test } from 'vitest';
import {
  isGeoBlocked,
  shouldShowBroadcasters,
  shouldShowBroadcastersNotAvailable,
} from './geoBlock';

const some = [{ name: 'Nordlys Sport' }];

// An empty list and a missing one must give the same result.
test.each([
  ['GEOBLOCKED', some, [true, true, false]],
  ['GEOBLOCKED', [], [true, false, true]],
  ['GEOBLOCKED', undefined, [true, false, true]],
  ['GRANTED', some, [false, false, false]],
  ['DENIED', [], [false, false, false]],
  ['GRANTED_ON_SIGN_IN', undefined, [false, false, false]],
  [undefined, undefined, [false, false, false]],
])(
  'a title with the access level %s and the broadcasters %j',
  (accessLevel, broadcasters, expected) => {
    expect([
      isGeoBlocked(accessLevel),
      shouldShowBroadcasters(accessLevel, broadcasters),
      shouldShowBroadcastersNotAvailable(accessLevel, broadcasters),
    ]).toEqual(expected);
  },
);
