import shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import { isMedia } from '../core/source/isMedia';

// It is written for the newest browsers, and brings along what the others lack.
shaka.polyfill.installAll();

export type Engine = shaka.Player;
export type EngineError = shaka.extern.Error;
export type EngineRequest = shaka.extern.Request;
export type EngineSettings = shaka.extern.PlayerConfiguration;
/** One video stream and one audio stream that go together. */
export type Variant = shaka.extern.Track;

export const createEngine = (): Engine => new shaka.Player();

/** They would be fed to the decoder, which finds no way back from there. */
export function refusePages(engine: Engine) {
  engine.getNetworkingEngine()?.registerResponseFilter((type, { data }, context) => {
    const isSegment = type === shaka.net.NetworkingEngine.RequestType.SEGMENT;
    const isText = context?.stream?.type === 'text';
    if (isSegment && !isText && !isMedia(data)) throw new Error('This is no part of a film.');
  });
}

/** Puts the stream's captions into the element, whose tracks say which of them are seen. */
export class TextDisplayer extends shaka.text.NativeTextDisplayer {
  override setTextVisibility() {}
  /** Else the engine would not load them. */
  override isTextVisible() {
    return true;
  }
}

/** The engine leaves captions that failed out for good, unless somebody chooses them anew. */
export function reloadCaptions(engine: Engine) {
  const chosen = engine.getTextTracks().find(({ active }) => active);
  if (!chosen) return;
  engine.selectTextTrack(null);
  engine.selectTextTrack(chosen);
}
