import { EventEmitter } from '../../../../foundation/EventEmitter';
import { stringEnum, type ValueOf } from '../../../../foundation/stringEnum';
import { isTizenHandler } from '../../tizen/identity';
import { addConfig, plugin } from '../config';
import { AutoplayOptions } from '../constants';
import { EventTypes } from '../events';
import { Player } from '../Player';

export const ReplayState = stringEnum('IDLE', 'LOADING', 'PLAYING');
export type ReplayState = ValueOf<typeof ReplayState>;

export const ReplayEvents = stringEnum('REPLAY_STATE_CHANGED');

interface Events {
  REPLAY_STATE_CHANGED: { state: ReplayState };
}

/** Replays a part of a stream in a separate element, while the live video continues. */
export class ReplayPlugin extends EventEmitter<Events> {
  private state: ReplayState = ReplayState.IDLE;
  private hasFailed = false;
  private rootElement?: HTMLElement;
  private endReplay = () => {};

  constructor(private readonly player: Player) {
    super();
    player
      .createSubscriptionContext()
      .on([EventTypes.HANDLER_DESTROYING, EventTypes.DESTROYING], () => this.cancelReplay());
  }

  getState = () => this.state;
  /** Whether the latest replay ended because of an error. */
  getHasFailed = () => this.hasFailed;

  setRootElement(element: HTMLElement) {
    this.rootElement = element;
  }

  /**
   * Replays `duration` seconds of the stream, starting at second `from`. Does nothing on Tizen
   * televisions, or if the page has no element to display the replay.
   */
  startReplay(from: number, duration: number) {
    const { rootElement } = this;
    const request = this.player.getMediaInfo();
    // Don't start a replay on Tizen televisions, which can play only one video at a time.
    if (isTizenHandler(this.player.getHandler())) return;
    if (!rootElement?.isConnected || !request) return;
    this.endReplay();
    this.hasFailed = false;
    this.setState(ReplayState.LOADING);

    const element = document.createElement('div');
    element.id = `${this.player.getId()}-replay`;
    Object.assign(element.style, { width: '100%', height: '100%' });
    rootElement.append(element);
    const replay = new Player(element.id, this.getReplayConfig());
    // Mute the replay, because the live video's audio continues.
    replay.setIsMuted(true);
    this.endReplay = () => {
      this.endReplay = () => {};
      replay.destroy();
      element.remove();
    };

    const end = this.toPosition(from + duration);
    replay.on(EventTypes.PLAYING, () => this.setState(ReplayState.PLAYING));
    replay.on(EventTypes.TIME_UPDATE, () => {
      const time = typeof end === 'number' ? end : replay.getHandler().dateToTime(end);
      if (replay.getCurrentTime() >= time) this.cancelReplay();
    });
    replay.on(EventTypes.ENDED, () => this.cancelReplay());
    replay.on(EventTypes.ERROR, () => {
      this.hasFailed = true;
      this.cancelReplay();
    });
    const { source } = request;
    const startFrom = this.toPosition(Math.max(from, this.player.getSeekableRange().start));
    // Ignore the rejection: an `ERROR` event has already ended the replay.
    replay.load({ source, startFrom, autoplay: AutoplayOptions.YES }).catch(() => {});
  }

  cancelReplay() {
    this.endReplay();
    this.setState(ReplayState.IDLE);
  }

  /**
   * Converts a time of the live video to a position for the replay's player. Returns a date if the
   * stream has dates, because second 0 may be a different moment in each player.
   */
  private toPosition = (second: number): number | Date =>
    this.player.getHandler().timeToDate(second) ?? second;

  private getReplayConfig() {
    const config = this.player.getConfig();
    return {
      ...config,
      cast: { ...config.cast, enabled: false },
      debug: { ...config.debug, enabled: false },
      enableMediaSessions: false,
      mountPluginsToWindow: false,
      mountToWindow: false,
      plugins: [],
      // Let the browser render the replay's captions, because the page's element for captions displays
      // those of the live video.
      useHtmlTextTracks: false,
    };
  }

  private setState(state: ReplayState) {
    if (state === this.state) return;
    this.state = state;
    this.emit(ReplayEvents.REPLAY_STATE_CHANGED, { state });
  }
}

export const isReplayPlugin = (plugin: object) => plugin instanceof ReplayPlugin;

export const addReplay = () =>
  addConfig({ plugins: [plugin({ name: 'replay', Plugin: ReplayPlugin })] });
