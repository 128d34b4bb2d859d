/*
 * Checks filter expressions and facet filters by applying the parsed filters to one sample event,
 * and checks that malformed expressions are rejected.
 */
import { expect, test } from 'vitest';
import { FilterError, facetFiltersFrom, filterFrom } from './filters';

/**
 * It has no `duration` on purpose of the last case below: a missing field fails any numeric
 * comparison. The title contains OR to show that quoted text isn't split into operators.
 */
const event = {
  type: 'LIVE_EVENT',
  live: true,
  startDate: 1000,
  title: 'Night OR Day',
  ratings: { US: ['TV-PG', 'TV-MA'] },
};

test.each([
  ['type:LIVE_EVENT', true],
  ['type:VOD_VIDEO', false],
  ['type:LIVE_EVENT AND live:true', true],
  ['type:LIVE_EVENT AND startDate > 1000', false],
  ['startDate>=1000 AND startDate != 999', true],
  ['type:VOD_VIDEO OR NOT live:false', true],
  ['type:LIVE_EVENT AND (live:false OR startDate<1000)', false],
  ['NOT (type:VOD_VIDEO OR type:VOD_SERIES)', true],
  ['title:"Night OR Day"', true],
  ['ratings.US:TV-MA', true],
  ['duration > 0', false],
])('%s is %s for the event', (expression, holds) => {
  expect(filterFrom(expression)(event)).toBe(holds);
});

// The last expression fails because a group accepts only one kind of operator, which leaves OR
// unread.
test.each([
  'type:',
  'type:A type:B',
  'type:A AND',
  '(type:A',
  'startDate > soon',
  'type:A AND type:B OR type:C',
])('"%s" cannot be parsed', (expression) => {
  expect(() => filterFrom(expression)).toThrow(FilterError);
});

// An empty list excludes nothing, so it matches.
test.each([
  [[], true],
  [['ratings.US:-TV-MA'], false],
  [['type:LIVE_EVENT', 'ratings.US:-TV-14'], true],
  [['type:LIVE_EVENT', ['live:false', 'ratings.US:TV-PG']], true],
])('facet filters %j: %s', (list, holds) => {
  expect(facetFiltersFrom(list)(event)).toBe(holds);
});
