import { sameNames } from '../../../../../foundation/sameNames';
import { addConfig, plugin } from '../../config';
import type { Advert } from './breaks';
import { type ScheduleConfig, ScheduledAdvertisingPlugin } from './ScheduledAdvertisingPlugin';

export const YospaceSsaiEvents = sameNames(
  'CUE_POINTS_CHANGED',
  'IS_PLAYING_BREAK_CHANGED',
  'IS_PLAYING_CLICKABLE_BREAK_CHANGED',
  'IS_SKIPPABLE_STATE_CHANGED',
);

/** An advertisement of the vendor's script; all its times are in milliseconds. */
interface YospaceAdvert {
  getDuration: () => number;
  /** Less than 0 for one that has to be seen to its end. */
  getSkipOffset: () => number;
  getLinearCreative: () =>
    | { getClickThroughUrl: () => string | undefined; onClickThrough: () => void }
    | undefined;
}

/** What the vendor's script knows of one stream. */
interface YospaceSession {
  getAdBreaks: () => { getStart: () => number; getAdverts: () => YospaceAdvert[] }[];
}

function readAdvert(advert: YospaceAdvert): Advert {
  const creative = advert.getLinearCreative();
  const skipOffset = advert.getSkipOffset();
  return {
    duration: advert.getDuration() / 1000,
    clickThroughUrl: creative?.getClickThroughUrl() || undefined,
    reportClick: () => creative?.onClickThrough(),
    skippableAfter: skipOffset < 0 ? undefined : skipOffset / 1000,
  };
}

/** For advertisements that the vendor's service puts into a stream for each viewer anew. */
export class YospaceSsaiPlugin extends ScheduledAdvertisingPlugin {
  /** Takes what was opened for the video that is loaded. */
  setSession(session: YospaceSession) {
    const breaks = session.getAdBreaks();
    this.setSchedule(
      breaks.map((one) => ({
        start: one.getStart() / 1000,
        adverts: one.getAdverts().map(readAdvert),
      })),
    );
  }

  onClickThroughClicked() {
    this.current?.advert.reportClick?.();
  }

  skipCurrentAd() {
    if (this.current && this.standing.isAdSkippable) this.player.seekTo(this.current.end);
  }
}

export const isYospaceSsaiPlugin = (plugin: object) => plugin instanceof YospaceSsaiPlugin;

export const addYospaceSsai = (config: ScheduleConfig = {}) =>
  addConfig({ plugins: [plugin({ name: 'yospaceSsai', Plugin: YospaceSsaiPlugin, config })] });
