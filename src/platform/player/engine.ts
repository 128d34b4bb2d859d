import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import type { NativeDrmConfig, NativeVideoSource, PlaceKeeper } from './contract';
import { leaveOutDamaged } from './damagedSegments';
import { leaveOutEmptyParts } from './emptyParts';
import { startOf } from './places';
import { qualityChooser } from './quality';
import { hasPassed } from './range';
import { tagOf } from './tracks';

export type Engine = shaka.Player;

let isComplete = false;

async function load() {
  const { default: shaka } = await import('shaka-player/dist/shaka-player.compiled-es2021.js');
  // It is written for the newest browsers, and brings along what the others lack.
  if (!isComplete) shaka.polyfill.installAll();
  isComplete = true;
  return shaka;
}

// At once, so that it arrives while the client still asks where the stream is. Whoever needs it
// asks again, and hears of a failure.
load().catch(() => {});

// The engine's own numbers, which are there only once it is.
const FATAL = 2;
const NETWORK = 1;
const BAD_STATUS = 1001;
const UNANSWERED = [1002, 1003];

export type Trouble = shaka.util.Error;

/** The engine tells of trouble, too, that it gets over by itself. */
export const isFatal = (trouble: Trouble) => trouble.severity === FATAL;
export const isNetworkTrouble = (trouble: Trouble) => trouble.category === NETWORK;
/** Whether no server answered, or one with an error of its own: the source may work later. */
export const isPassing = ({ code, data }: Trouble) =>
  UNANSWERED.includes(code) || (code === BAD_STATUS && Number(data[1]) >= 500);

/** The failure of a past programme that ended before the recording of its channel begins. */
export const behindWindow = { message: 'the recording begins after the programme' } as Trouble;

/** A source that fails shall soon make room for the next one. */
const retryParameters = { baseDelay: 250 };

const settings = {
  abr: {
    // Enough for a good first picture, and little enough for it to come soon.
    defaultBandwidthEstimate: 2_000_000,
    useNetworkInformation: false,
    restrictToScreenSize: true,
  },
  manifest: {
    retryParameters,
    dash: { manifestPreprocessorTXml: leaveOutEmptyParts },
    hls: {
      // A video goes on without its subtitles.
      ignoreTextStreamFailures: true,
      // It would read three segments before the first picture, for texts that no playlist names.
      disableClosedCaptionsDetection: true,
    },
  },
  streaming: { retryParameters, ignoreTextStreamFailures: true, bufferingGoal: 30 },
};

/** The stream engine at work on a video element. It draws the subtitles into the other element. */
export async function openEngine(
  video: HTMLVideoElement,
  texts: HTMLElement,
  onData: () => void,
): Promise<Engine> {
  const shaka = await load();
  const engine = new shaka.Player(null, texts);
  const Quality = qualityChooser(shaka.abr, onData);
  engine.configure({ ...settings, abrFactory: () => new Quality() });
  leaveOutDamaged(engine);
  await engine.attach(video);
  return engine;
}

const WIDEVINE = 'com.widevine.alpha';

/** Many streams come with licences and are clear; the engine would refuse them on a set without keys. */
export async function usableLicences(drm?: NativeDrmConfig) {
  if (!drm) return undefined;
  const contentType = 'video/mp4; codecs="avc1.42E01E"';
  const videoCapabilities = [{ contentType, robustness: 'SW_SECURE_CRYPTO' }];
  try {
    await navigator.requestMediaKeySystemAccess(WIDEVINE, [{ videoCapabilities }]);
    return drm;
  } catch {
    return undefined;
  }
}

/** The token goes to the licence server alone: streams come from other hosts. */
const licencesFrom = (drm?: NativeDrmConfig) => ({
  servers: drm && { [WIDEVINE]: drm.licensingServerUrl },
  advanced: drm && { [WIDEVINE]: { headers: { Authorization: drm.croToken } } },
});

export async function loadStream(engine: Engine, source: NativeVideoSource, keeper: PlaceKeeper) {
  const { uri, drm, contentType, preferredAudioTracks, subtitles = [] } = source;
  engine.configure({
    drm: licencesFrom(drm),
    preferredAudio: preferredAudioTracks.map((language) => ({ language: tagOf(language) })),
  });
  // A recording may have taken the place of what was on air.
  const goOn = () => {
    if (keeper.place === 'live' && keeper.seenAt && !engine.isLive()) {
      engine.updateStartTime(keeper.seenAt);
    }
  };
  engine.addEventListener('canupdatestarttime', goOn);
  try {
    await engine.load(uri, startOf(source, keeper), contentType);
  } finally {
    engine.removeEventListener('canupdatestarttime', goOn);
  }
  const origin = engine.getPresentationStartTimeAsDate()?.getTime() ?? Number.NaN;
  const recordingStart = origin + 1000 * engine.seekRange().start;
  if (hasPassed(source.limitedSeekableRange, recordingStart)) throw behindWindow;
  await Promise.allSettled(
    subtitles.map(({ uri, language, type }) =>
      engine.addTextTrackAsync(uri, language, 'subtitles', type),
    ),
  );
  const first = engine
    .getTextTracks()
    .find(({ originalLanguage }) => originalLanguage === source.selectedSubtitleTrack);
  engine.selectTextTrack(first);
}
