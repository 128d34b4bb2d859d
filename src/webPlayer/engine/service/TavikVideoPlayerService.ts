import { Sentry } from '../../../foundation/services/crashReports';
import { $storage } from '../../../foundation/storage';
import { noop } from '../../../foundation/values';
import { withoutNulls } from '../../../foundation/withoutNulls';
import { InterceptorTypes } from '../core/constants';
import { EventTypes } from '../core/events';
import { Player } from '../core/Player';
import { loadPreviews } from '../core/plugins/loadPreviews';
import { VelmoraVcidPlugin } from '../core/plugins/VelmoraVcidPlugin';
import { createVelmoraSource } from '../sourceResolver/createVelmoraSource';
import { isLive, loadRequestFor } from './loadRequest';
import type { ConfigurationBuilder, ListenerProps, Streams, VideoToPlay } from './types';

/** Id of the element in which the player is displayed. */
export const LOCAL_VIDEO_ID = 'videoplayer';

/**
 * Time for which the player may use the streams that the client has loaded from the service, in
 * milliseconds. If a video is loaded later, the player requests its streams again.
 */
const STREAM_LIFETIME_MS = 5000;

/** Lets the client play videos with the web player, on devices that have no player of their own. */
export class TavikVideoPlayerService<Args extends unknown[]> {
  /** The player with the latest configuration. Undefined before the first call of `configure`. */
  player?: Player;
  private id: number | string = '';
  private type = '';
  private listeners?: { unsubscribe: () => void };

  constructor(private readonly configuration: ConfigurationBuilder<Args>) {}

  /** Loads the thumbnails that are displayed while the viewer seeks. */
  loadBifs = (url?: string) => loadPreviews(this.player, url);

  /**
   * Returns the source of the current video. It includes the streams that the client has already
   * loaded, so that the player doesn't request them a second time.
   */
  getResolvableSource(streams: Streams, sourcesRequestedAt: number, adsConfiguration?: unknown) {
    const value = { ...streams, metadata: { adsConfiguration } };
    const expiry = new Date(sourcesRequestedAt + STREAM_LIFETIME_MS);
    return createVelmoraSource(String(this.id), {
      isLive: isLive(this.type),
      resolvedData: { streamInfo: { value, allowedUses: 1, expiry } },
    });
  }

  updateLoaderState(isLoading: boolean, eventName: string, { setLoading }: ListenerProps) {
    const message = `Listeners: ${eventName} event setting loading spinner value to ${isLoading}.`;
    Sentry.addBreadcrumb({ category: 'Tavik', level: 'info', message });
    setLoading(isLoading);
  }

  /** Replaces the listeners of the previous video. */
  addVideoListeners(props: ListenerProps) {
    this.listeners?.unsubscribe();
    const player = this.getConfiguredPlayer();
    const { interceptors } = player.getServices();
    const { STREAM_TIME_TO_CONTENT_TIME } = InterceptorTypes;
    const listeners = player.createSubscriptionContext();
    this.listeners = listeners;

    listeners.on(EventTypes.WAITING, () => this.updateLoaderState(true, 'onPlayerWaiting', props));
    listeners.on(EventTypes.PLAYING, () => this.updateLoaderState(false, 'onPlayerPlaying', props));
    listeners.on(EventTypes.ENDED, () => props.onVideoEnded());
    listeners.on(EventTypes.TIME_UPDATE, () => {
      const time = player.getCurrentTime();
      props.onTimeUpdate(interceptors.runInterceptors(STREAM_TIME_TO_CONTENT_TIME, time));
    });
    listeners.on(EventTypes.READY, () => props.onReady());
    listeners.on(EventTypes.PAUSE, () => this.updateLoaderState(false, 'onPlayerPause', props));
  }

  /**
   * Replaces the player with a newly configured one. The arguments are passed to the configuration
   * builder.
   */
  async configure(...args: Args) {
    await this.configuration.finalize(...args);
    this.player?.destroy();
    this.player = new Player(LOCAL_VIDEO_ID, this.configuration.getConfiguration());
  }

  getConfiguration = () => this.configuration;

  async getUser(): Promise<string | undefined> {
    const { sub } = await $storage.getDecodedToken();
    return sub;
  }

  /** Starts to load a video. The returned player emits `READY` when the video can be played. */
  async initializeVideoPlayer(options: VideoToPlay): Promise<Player> {
    const video = withoutNulls(options);
    const user = await this.getUser();
    const player = this.getConfiguredPlayer();
    this.id = video.id;
    this.type = video.type;
    this.addVideoListeners(video.listenerProps);
    const { ads, dash, hls, sourcesRequestedAt, adsConfiguration } = video;
    const streams = { ads, dash, hls };
    const source = this.getResolvableSource(streams, sourcesRequestedAt, adsConfiguration);
    // Unload the previous video first. Otherwise its advertisement breaks would change the start
    // position of the new video.
    player.unload();
    player.getPluginByType(VelmoraVcidPlugin)?.setContentId(video.id);
    // Ignore the rejection: the player also reports the failure as an event.
    player.load(loadRequestFor(video, source, player, user)).catch(noop);
    this.loadBifs(video.thumbnailsPreview);
    return player;
  }

  private getConfiguredPlayer(): Player {
    if (!this.player) throw new Error('The player is missing: call configure() first');
    return this.player;
  }
}
