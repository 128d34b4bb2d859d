/** Run in the page. Replaces the vendor's script for casting, and offers one receiver. */
export function installCastReceiver() {
  const listeners = new Map<string, Set<() => void>>();
  const notify = (type: string) => {
    for (const listener of [...(listeners.get(type) ?? [])]) listener();
  };
  const emitter = {
    addEventListener: (type: string, listener: () => void) =>
      void listeners.set(type, (listeners.get(type) ?? new Set()).add(listener)),
    removeEventListener: (type: string, listener: () => void) =>
      void listeners.get(type)?.delete(listener),
  };
  const idleState = { playerState: 'IDLE', isPaused: true, currentTime: 0, duration: 0 };
  const remote: Record<string, unknown> = { ...idleState };
  const change = (part: object) => {
    Object.assign(remote, part);
    notify('anyChanged');
  };
  let idleReason: string | null = null;
  const receiver = {
    state: 'NOT_CONNECTED',
    loaded: [] as { currentTime?: number; media: { url: string; contentType: string } }[],
    /** The time at which the position 0 of a live stream was broadcast, in seconds. */
    startAbsoluteTime: undefined as number | undefined,
    change,
    getPlace: () => [remote.playerState, remote.currentTime],
    countListeners: () => [...listeners.values()].reduce((sum, { size }) => sum + size, 0),
    connect(state: string) {
      receiver.state = state;
      notify('castStateChanged');
    },
    leave() {
      const { currentTime, isPaused, mediaInfo } = remote;
      change({
        savedPlayerState: { currentTime, isPaused, mediaInfo },
        mediaInfo: null,
        ...idleState,
      });
      receiver.connect('NOT_CONNECTED');
    },
  };
  const session = {
    getCastDevice: () => ({ friendlyName: 'Living Room' }),
    getMediaSession: () => ({ idleReason }),
    async loadMedia(request: (typeof receiver.loaded)[number]) {
      receiver.loaded.push(request);
      // Report the end of the previous film, if any. The receiver does that when the next one is loaded.
      idleReason = 'FINISHED';
      change(idleState);
      idleReason = null;
      const { startAbsoluteTime } = receiver;
      const liveSeekableRange = startAbsoluteTime && { start: 0, end: 9000 };
      const { currentTime = 0 } = request;
      change({ playerState: 'PLAYING', isPaused: false, duration: 20, currentTime });
      change({ liveSeekableRange, mediaInfo: { startAbsoluteTime } });
    },
  };
  const context = {
    ...emitter,
    getCastState: () => receiver.state,
    getCurrentSession: () => (receiver.state === 'CONNECTED' ? session : null),
    /** Connects or disconnects, as if the viewer had confirmed the browser's dialog. */
    requestSession: async () =>
      receiver.state === 'CONNECTED' ? receiver.leave() : receiver.connect('CONNECTED'),
    endCurrentSession: () => receiver.leave(),
  };
  const controller = {
    ...emitter,
    playOrPause: () =>
      change(
        remote.isPaused
          ? { playerState: 'PLAYING', isPaused: false }
          : { playerState: 'PAUSED', isPaused: true },
      ),
    seek: () => change({}),
    stop: () => change(idleState),
  };
  const names = new Proxy({}, { get: (_, name) => name });
  const media = {
    GenericMediaMetadata: class {},
    LoadRequest: class {
      constructor(readonly media: object) {}
    },
    MediaInfo: class {
      constructor(
        readonly url: string,
        readonly contentType: string,
      ) {}
    },
    Track: class {
      constructor(readonly trackId: number) {}
    },
    TrackType: names,
    TextTrackType: names,
    PlayerState: names,
    IdleReason: names,
  };
  Object.assign(window, {
    cast: {
      framework: {
        CastContext: { getInstance: () => context },
        CastContextEventType: { CAST_STATE_CHANGED: 'castStateChanged' },
        RemotePlayer: function RemotePlayer() {
          delete remote.savedPlayerState;
          return remote;
        },
        RemotePlayerController: function RemotePlayerController() {
          return controller;
        },
        RemotePlayerEventType: { ANY_CHANGE: 'anyChanged' },
      },
    },
    chrome: { cast: { media } },
  });
  return receiver;
}
