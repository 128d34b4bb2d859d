import { EventEmitter } from '../../../../foundation/EventEmitter';
import { sameNames, type ValueOf } from '../../../../foundation/sameNames';
import { isTizenHandler } from '../../tizen/identity';
import { addConfig, plugin } from '../config';
import { AutoplayOptions } from '../constants';
import { EventTypes } from '../events';
import { Player } from '../Player';

export const ReplayState = sameNames('IDLE', 'LOADING', 'PLAYING');
export type ReplayState = ValueOf<typeof ReplayState>;

export const ReplayEvents = sameNames('REPLAY_STATE_CHANGED');

interface Events {
  REPLAY_STATE_CHANGED: { state: ReplayState };
}

/** Shows a part of a stream again in an element of its own, while the live picture goes on. */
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
  /** Whether the last one ended for that. */
  getHasFailed = () => this.hasFailed;

  setRootElement(element: HTMLElement) {
    this.rootElement = element;
  }

  /** Takes seconds of the stream. Nothing begins while there is no place on the page for it. */
  startReplay(from: number, duration: number) {
    const { rootElement } = this;
    const request = this.player.getMediaInfo();
    // Such a set has one player alone, which the live picture needs.
    if (isTizenHandler(this.player.getHandler())) return;
    if (!rootElement?.isConnected || !request) return;
    this.endReplay();
    this.hasFailed = false;
    this.change(ReplayState.LOADING);

    const element = document.createElement('div');
    element.id = `${this.player.getId()}-replay`;
    Object.assign(element.style, { width: '100%', height: '100%' });
    rootElement.append(element);
    const replay = new Player(element.id, this.getReplayConfig());
    // What is said live is heard on.
    replay.setIsMuted(true);
    this.endReplay = () => {
      this.endReplay = () => {};
      replay.destroy();
      element.remove();
    };

    const end = this.placeOf(from + duration);
    replay.on(EventTypes.PLAYING, () => this.change(ReplayState.PLAYING));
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
    const startFrom = this.placeOf(Math.max(from, this.player.getSeekableRange().start));
    // A failure has been told as an event by then.
    replay.load({ source, startFrom, autoplay: AutoplayOptions.YES }).catch(() => {});
  }

  cancelReplay() {
    this.endReplay();
    this.change(ReplayState.IDLE);
  }

  /** Two players may count the seconds of one live stream from different times. */
  private placeOf = (second: number): number | Date =>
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
      // The captions on the page are those of the live picture.
      useHtmlTextTracks: false,
    };
  }

  private change(state: ReplayState) {
    if (state === this.state) return;
    this.state = state;
    this.emit(ReplayEvents.REPLAY_STATE_CHANGED, { state });
  }
}

export const isReplayPlugin = (plugin: object) => plugin instanceof ReplayPlugin;

export const addReplay = () =>
  addConfig({ plugins: [plugin({ name: 'replay', Plugin: ReplayPlugin })] });
