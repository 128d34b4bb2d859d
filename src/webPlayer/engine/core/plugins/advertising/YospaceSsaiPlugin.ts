import { stringEnum } from '../../../../../foundation/stringEnum';
import { addConfig, plugin } from '../../config';
import type { Advert } from './breaks';
import { type ScheduleConfig, ScheduledAdvertisingPlugin } from './ScheduledAdvertisingPlugin';

export const YospaceSsaiEvents = stringEnum(
  'CUE_POINTS_CHANGED',
  'IS_PLAYING_BREAK_CHANGED',
  'IS_PLAYING_CLICKABLE_BREAK_CHANGED',
  'IS_SKIPPABLE_STATE_CHANGED',
);

/** An advertisement of the Yospace SDK. All times are in milliseconds. */
interface YospaceAdvert {
  getDuration: () => number;
  /**
   * Returns the time after which the advertisement can be skipped, in milliseconds. Negative if it
   * can't be skipped.
   */
  getSkipOffset: () => number;
  getLinearCreative: () =>
    | { getClickThroughUrl: () => string | undefined; onClickThrough: () => void }
    | undefined;
}

/** Session of the Yospace SDK for one stream. */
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

/**
 * Reports the advertisement breaks of streams into which Yospace has put advertisements for this
 * viewer.
 */
export class YospaceSsaiPlugin extends ScheduledAdvertisingPlugin {
  /** Sets the Yospace session of the current video, which contains its advertisement breaks. */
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
    this.currentAdvert?.advert.reportClick?.();
  }

  skipCurrentAd() {
    if (this.currentAdvert && this.state.isAdSkippable) this.player.seekTo(this.currentAdvert.end);
  }
}

export const isYospaceSsaiPlugin = (plugin: object) => plugin instanceof YospaceSsaiPlugin;

export const addYospaceSsai = (config: ScheduleConfig = {}) =>
  addConfig({ plugins: [plugin({ name: 'yospaceSsai', Plugin: YospaceSsaiPlugin, config })] });
