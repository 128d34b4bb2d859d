/** Run in the page: a stand-in for the vendor's script for casting, with one receiver in reach. */
export function installCastReceiver() {
  const listeners = new Map<string, Set<() => void>>();
  const tell = (type: string) => {
    for (const listener of [...(listeners.get(type) ?? [])]) listener();
  };
  const emitter = {
    addEventListener: (type: string, listener: () => void) =>
      void listeners.set(type, (listeners.get(type) ?? new Set()).add(listener)),
    removeEventListener: (type: string, listener: () => void) =>
      void listeners.get(type)?.delete(listener),
  };
  const atRest = { playerState: 'IDLE', isPaused: true, currentTime: 0, duration: 0 };
  const remote: Record<string, unknown> = { ...atRest };
  const change = (part: object) => {
    Object.assign(remote, part);
    tell('anyChanged');
  };
  let idleReason: string | null = null;
  const receiver = {
    state: 'NOT_CONNECTED',
    loaded: [] as { currentTime?: number; media: { url: string; contentType: string } }[],
    /** When the second 0 of a live stream was on air there. */
    startAbsoluteTime: undefined as number | undefined,
    change,
    getPlace: () => [remote.playerState, remote.currentTime],
    countListeners: () => [...listeners.values()].reduce((sum, { size }) => sum + size, 0),
    connect(state: string) {
      receiver.state = state;
      tell('castStateChanged');
    },
    leave() {
      const { currentTime, isPaused, mediaInfo } = remote;
      change({
        savedPlayerState: { currentTime, isPaused, mediaInfo },
        mediaInfo: null,
        ...atRest,
      });
      receiver.connect('NOT_CONNECTED');
    },
  };
  const session = {
    getCastDevice: () => ({ friendlyName: 'Living Room' }),
    getMediaSession: () => ({ idleReason }),
    async loadMedia(request: (typeof receiver.loaded)[number]) {
      receiver.loaded.push(request);
      // The film before, if there is one, ends only now.
      idleReason = 'FINISHED';
      change(atRest);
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
    /** The viewer does what the dialog offers. */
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
    stop: () => change(atRest),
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
