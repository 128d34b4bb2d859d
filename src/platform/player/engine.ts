import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import type { NativeDrmConfig, NativeVideoSource, ResumeState } from './contract';
import { removeEmptyPeriods } from './emptyPeriods';
import { registerHlsParser } from './hlsParser';
import { SEGMENT } from './limitRequests';
import { isMissing } from './missingSegments';
import { createAbrManagerClass } from './quality';
import { hasPassedEnd } from './range';
import { getRecordingStart, getStartPosition } from './resumeState';
import { toLanguageTag } from './tracks';

/**
 * The streaming engine. Use `isDynamic` to find out whether a stream is live: `isLive` is false for live events whose
 * HLS playlist keeps all segments.
 */
export type Engine = shaka.Player;

let isPrepared = false;

async function loadShaka() {
  const { default: shaka } = await import('shaka-player/dist/shaka-player.compiled-es2021.js');
  if (!isPrepared) {
    // The engine needs polyfills in the browsers of older devices.
    shaka.polyfill.installAll();
    registerHlsParser(shaka);
  }
  isPrepared = true;
  return shaka;
}

// Load the engine at start, while the client still requests the URL of the first stream. Ignore a
// failure here: `createEngine` loads the engine again and reports the error.
loadShaka().catch(() => {});

// Severity, category and codes of the engine's errors. They are copied here because the engine's own
// constants aren't available before the engine is loaded.
const FATAL = 2;
const NETWORK = 1;
const BAD_STATUS = 1001;
const REJECTED = 1007;
const NO_RESPONSE = [1002, 1003];

export type EngineError = shaka.util.Error;

/** Whether an error stops playback. The engine also reports errors from which it recovers by itself. */
export const isFatal = (error: EngineError) => error.severity === FATAL;
export const isNetworkError = (error: EngineError) => error.category === NETWORK;
/**
 * Whether a request failed because the server didn't answer, or answered with a server error (5xx). The
 * source may work again later.
 */
export const isTemporary = ({ code, data }: EngineError) =>
  NO_RESPONSE.includes(code) || (code === BAD_STATUS && Number(data[1]) >= 500);

/** Whether a request failed because the server doesn't have the segment, or sent a damaged one. */
export const isSegmentMissing = ({ code, data }: EngineError) =>
  code === REJECTED || (code === BAD_STATUS && data[4] === SEGMENT && isMissing(Number(data[1])));

/** Error for a past programme that ended before the available recording of its channel begins. */
export const missingRecordingError = {
  message: 'the recording begins after the programme',
} as EngineError;

/**
 * Delay before the first retry of a failed request, in milliseconds. It is short, so that the engine
 * soon reports the failure and the client can try another source.
 */
const retryParameters = { baseDelay: 250 };

const settings = {
  abr: {
    // Network speed that is assumed at first, in bit/s. It selects a quality that looks good enough and
    // loads quickly.
    defaultBandwidthEstimate: 2_000_000,
    useNetworkInformation: false,
    restrictToScreenSize: true,
  },
  manifest: {
    retryParameters,
    dash: { manifestPreprocessorTXml: removeEmptyPeriods },
    hls: {
      ignoreTextStreamFailures: true,
      // Don't search the video for closed captions: this would load three segments before the first
      // frame.
      disableClosedCaptionsDetection: true,
    },
  },
  streaming: { retryParameters, ignoreTextStreamFailures: true, bufferingGoal: 30 },
};

/** Creates a streaming engine for the video element. Subtitles are rendered into `textContainer`. */
export async function createEngine(
  video: HTMLVideoElement,
  textContainer: HTMLElement,
  onData: () => void,
): Promise<Engine> {
  const shaka = await loadShaka();
  const engine = new shaka.Player(null, textContainer);
  const Quality = createAbrManagerClass(shaka.abr, onData);
  engine.configure({ ...settings, abrFactory: () => new Quality() });
  await engine.attach(video);
  return engine;
}

const WIDEVINE = 'com.widevine.alpha';

/**
 * Returns the DRM configuration, or undefined if the device can't use it. With an unusable
 * configuration, the engine would even reject streams that aren't encrypted.
 */
export async function findUsableDrm(drm?: NativeDrmConfig) {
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

/**
 * Creates the engine's DRM settings. The token is sent only to the licence server, not to the hosts of
 * the stream.
 */
const createDrmSettings = (drm?: NativeDrmConfig) => ({
  servers: drm && { [WIDEVINE]: drm.licensingServerUrl },
  advanced: drm && { [WIDEVINE]: { headers: { Authorization: drm.croToken } } },
});

export async function loadSource(
  engine: Engine,
  source: NativeVideoSource,
  resumeState: ResumeState,
) {
  const { uri, drm, contentType, preferredAudioTracks, subtitles = [] } = source;
  engine.configure({
    drm: createDrmSettings(drm),
    preferredAudio: preferredAudioTracks.map((language) => ({ language: toLanguageTag(language) })),
  });
  const startWithRecording = () => {
    if (engine.isDynamic()) return;
    const start = getRecordingStart(resumeState, {
      recordedAt: engine.getPresentationStartTimeAsDate(),
      end: engine.seekRange().end,
    });
    if (start !== undefined) engine.updateStartTime(start);
  };
  engine.addEventListener('canupdatestarttime', startWithRecording);
  try {
    await engine.load(uri, getStartPosition(source, resumeState), contentType);
  } finally {
    engine.removeEventListener('canupdatestarttime', startWithRecording);
  }
  const origin = engine.getPresentationStartTimeAsDate()?.getTime() ?? Number.NaN;
  const recordingStart = origin + 1000 * engine.seekRange().start;
  if (hasPassedEnd(source.limitedSeekableRange, recordingStart)) throw missingRecordingError;
  await Promise.allSettled(
    subtitles.map(({ uri, language, type }) =>
      engine.addTextTrackAsync(uri, language, 'subtitles', type),
    ),
  );
  const initialTrack = engine
    .getTextTracks()
    .find(({ originalLanguage }) => originalLanguage === source.selectedSubtitleTrack);
  engine.selectTextTrack(initialTrack);
}
