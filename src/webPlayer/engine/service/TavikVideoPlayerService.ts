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

/** The element of the page that the player fills. */
export const LOCAL_VIDEO_ID = 'videoplayer';

/** In milliseconds: what the streaming service says about streams soon loses its worth. */
const LIFETIME = 5000;

/** The client's way to a player on sets that bring none. */
export class TavikVideoPlayerService<Given extends unknown[]> {
  /** The one that `configure` made last. */
  player?: Player;
  private id: number | string = '';
  private type = '';
  private listeners?: { unsubscribe: () => void };

  constructor(private readonly configuration: ConfigurationBuilder<Given>) {}

  /** The small pictures for a viewer who searches. */
  loadBifs = (url?: string) => loadPreviews(this.player, url);

  /** The video that plays, with what the streaming service has said of its streams already. */
  getResolvableSource(streams: Streams, sourcesRequestedAt: number, adsConfiguration?: unknown) {
    const value = { ...streams, metadata: { adsConfiguration } };
    const expiry = new Date(sourcesRequestedAt + LIFETIME);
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

  /** In place of those of the video before. */
  addVideoListeners(props: ListenerProps) {
    this.listeners?.unsubscribe();
    const player = this.configured();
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

  /** Makes a new player of what the builder is given. */
  async configure(...given: Given) {
    await this.configuration.finalize(...given);
    this.player?.destroy();
    this.player = new Player(LOCAL_VIDEO_ID, this.configuration.getConfiguration());
  }

  getConfiguration = () => this.configuration;

  async getUser(): Promise<string | undefined> {
    const { sub } = await $storage.getDecodedToken();
    return sub;
  }

  /** Gives the player at once; its events tell how the video comes along. */
  async initializeVideoPlayer(given: VideoToPlay): Promise<Player> {
    const video = withoutNulls(given);
    const user = await this.getUser();
    const player = this.configured();
    this.id = video.id;
    this.type = video.type;
    this.addVideoListeners(video.listenerProps);
    const { ads, dash, hls, sourcesRequestedAt, adsConfiguration } = video;
    const streams = { ads, dash, hls };
    const source = this.getResolvableSource(streams, sourcesRequestedAt, adsConfiguration);
    // The breaks of the video before would count for where this one begins.
    player.unload();
    player.getPluginByType(VelmoraVcidPlugin)?.setContentId(video.id);
    // The player itself tells of a failure.
    player.load(loadRequestFor(video, source, player, user)).catch(noop);
    this.loadBifs(video.thumbnailsPreview);
    return player;
  }

  private configured(): Player {
    if (!this.player) throw new Error('There is no player before it is configured');
    return this.player;
  }
}
