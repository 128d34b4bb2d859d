import shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import { isMedia } from '../core/source/isMedia';

// Install the polyfills that Shaka Player needs in older browsers.
shaka.polyfill.installAll();

export type Engine = shaka.Player;
export type EngineError = shaka.extern.Error;
export type EngineRequest = shaka.extern.Request;
export type EngineSettings = shaka.extern.PlayerConfiguration;
/** A combination of one video stream and one audio stream. */
export type Variant = shaka.extern.Track;

export const createEngine = (): Engine => new shaka.Player();

/**
 * Rejects segments that aren't media, such as the sign-in page of a hotel network. The decoder wouldn't
 * recover from them.
 */
export function rejectNonMedia(engine: Engine) {
  engine.getNetworkingEngine()?.registerResponseFilter((type, { data }, context) => {
    const isSegment = type === shaka.net.NetworkingEngine.RequestType.SEGMENT;
    const isText = context?.stream?.type === 'text';
    if (isSegment && !isText && !isMedia(data))
      throw new Error('The response is not a media segment.');
  });
}

/**
 * Adds the captions of the stream to the video element as text tracks. The player shows and hides these
 * tracks itself.
 */
export class TextDisplayer extends shaka.text.NativeTextDisplayer {
  override setTextVisibility() {}
  /** Always true, because Shaka Player loads no captions otherwise. */
  override isTextVisible() {
    return true;
  }
}

/**
 * Loads the current captions again by selecting them a second time. Shaka Player doesn't repeat failed
 * requests for captions itself.
 */
export function reloadCaptions(engine: Engine) {
  const chosen = engine.getTextTracks().find(({ active }) => active);
  if (!chosen) return;
  engine.selectTextTrack(null);
  engine.selectTextTrack(chosen);
}
