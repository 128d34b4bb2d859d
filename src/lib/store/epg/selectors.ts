/*
 * Reads the guide from the store and prepares it for display. The selectors build on each other:
 * `getState` picks the slice, `getChannelById` looks up one record, and the others add
 * placeholders for gaps or convert the programmes. The loaded period in `programmeMetadata` is
 * handed to the functions that deal with gaps.
 */
import { weakMapMemoize } from 'reselect';
import type { Id } from '../content/model';
import { fillGaps, getProgrammesWithinTimeRange } from '../content/programmes';
import { selectorFactoryFor } from '../core/selectors';
import type { AppState } from '../slices';
import { EPGTransformers } from './transformers';

const getState = ({ epg }: AppState) => epg;
const getChannelById = (state: AppState, channelId: Id) => getState(state).data[channelId];
/**
 * Follows `ids`, because an object with numeric keys would list the channels by number instead of
 * in the order of the service.
 */
const getChannelArray = (state: AppState) =>
  getState(state).ids.map((id) => getChannelById(state, id));

/**
 * Returns the programmes of a channel in a period, with placeholders for gaps. Returns null if the
 * channel isn't loaded.
 */
const getChannelWithinTimeRangeById = (
  state: AppState,
  channelId: Id,
  range: readonly [number, number],
) => {
  const channel = getChannelById(state, channelId);
  if (!channel) return null;
  const { from, to } = getState(state).programmeMetadata;
  return getProgrammesWithinTimeRange(channel.programmes, range, from, to);
};

/**
 * Copies each channel, so the programmes in the store stay without placeholders. Every call builds
 * new objects, even if the state is the same.
 */
const getChannelsWithoutGaps = (state: AppState) => {
  const { from, to } = getState(state).programmeMetadata;
  return getChannelArray(state).flatMap((channel) =>
    channel ? [{ ...channel, programmes: fillGaps(channel.programmes, from, to) }] : [],
  );
};

/**
 * The cache is keyed by the channel record. The same list is returned until the reducer stores a
 * new record for that channel.
 */
const externalList = weakMapMemoize(EPGTransformers.transformChannelToExternalEPGList);
const getChannelAsExternalEPG = (state: AppState, channelId: Id) => {
  const channel = getChannelById(state, channelId);
  return channel ? externalList(channel) : [];
};

const selectorFactory = selectorFactoryFor('epg');

export const EPGSelectors = {
  getState,
  getChannelArray,
  getChannelById,
  getChannelWithinTimeRangeById,
  getChannelsWithoutGaps,
  getChannelAsExternalEPG,
  makeGetState: selectorFactory(getState),
  makeGetChannelArray: selectorFactory(getChannelArray),
  makeGetChannelById: selectorFactory(getChannelById),
  makeGetChannelWithinTimeRangeById: selectorFactory(getChannelWithinTimeRangeById),
  makeGetChannelsWithoutGaps: selectorFactory(getChannelsWithoutGaps),
  makeGetChannelAsExternalEPG: selectorFactory(getChannelAsExternalEPG),
};
