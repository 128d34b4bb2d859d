/*
 * Loads the guide from the service in response to actions. Each workflow turns its action into a
 * query for `EPGApi.get` and passes the response to the reducer in a success action. The two
 * workflows for further data also read the cursor and the loaded period from the store, so they
 * continue from what the reducer stored last.
 */
import type { Saga } from 'redux-saga';
import { time1day } from '../content/programmes';
import { api, dataOf } from '../core/api';
import { convertUnixToISO } from '../core/times';
import { every, latest } from '../core/workflows';
import { EPGActions, type GuideAnswer, type GuideQuery } from './actions';

const CHANNELS_PER_PAGE = 5;

const timeText = (time: number | undefined) => (time ? convertUnixToISO(time) : undefined);

export const EPGApi = {
  // Leaves out parameters that are undefined, 0 or empty, and passes unknown ones on unchanged.
  // The workflow receives this method detached from `EPGApi`, so it can't use `this`.
  async get({ from, to, ...others }: GuideQuery) {
    const query = { from: timeText(from), to: timeText(to), ...others };
    const given = Object.entries(query).flatMap(([name, value]) =>
      value ? [[name, value] as const] : [],
    );
    const queryParams = Object.fromEntries(given);
    return dataOf(api.get<GuideAnswer>('/epg', { version: 'v4', queryParams }));
  },
};

export const epgSagas: Saga[] = [
  // Only use the response to the latest request. Otherwise, programmes of the previously selected day
  // could appear under the new one.
  latest(EPGActions.fetchRequest, {
    name: 'epg:saga:handleFetchEPGRequest',
    request: EPGApi.get,
    success: EPGActions.fetchSuccess,
    failure: () => EPGActions.fetchFailure(),
  }),
  every(EPGActions.fetchNextChannels, {
    name: 'epg:saga:handleFetchNextChannelRequest',
    // Asks for the period that is already loaded, so that the added channels cover the same time
    // as the others.
    request: (request, { epg }) => {
      const { from, to } = epg.programmeMetadata;
      const rpp = request?.rpp ?? CHANNELS_PER_PAGE;
      return EPGApi.get({ lastSeen: epg.channelMetadata.lastSeen, rpp, from, to });
    },
    success: EPGActions.fetchNextChannelSuccess,
    failure: () => EPGActions.fetchFailure(),
  }),
  every(EPGActions.fetchNextProgrammes, {
    name: 'epg:saga:handleFetchNextProgrammeRequest',
    // By default, extends the guide by `time1day` beyond its loaded end. If no end is known, `to`
    // is left out. Starting from now can return programmes that are already stored, and the
    // reducer drops those duplicates.
    request: (request, { epg }) => {
      const { lastSeen } = epg.channelMetadata;
      const loadedUntil = epg.programmeMetadata.to;
      const from = request?.from ?? Date.now();
      const to = request?.to ?? (loadedUntil && loadedUntil + time1day);
      return EPGApi.get({ from, to, channel: request?.channel, lastSeen });
    },
    success: EPGActions.fetchNextProgrammeSuccess,
    failure: () => EPGActions.fetchFailure(),
  }),
];
