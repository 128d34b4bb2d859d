import { AutoplayOptions } from '../constants';
import { getLicenceHeaders } from '../tools';
import type { KeySystemOptions, LoadRequest, PlayerTextTrack, ResolvedSource } from '../types';
import type { CastSdk } from './castSdk';

type Media = CastSdk['media'];

const getLicenceOptions = (options?: KeySystemOptions) =>
  options && {
    customData: options.customData,
    headers: getLicenceHeaders(options),
    licenseServerUrl: options.licenseServerUrl,
  };

function createTextTrack(
  { Track, TrackType, TextTrackType }: Media,
  { label, lang, src }: PlayerTextTrack,
  id: number,
) {
  return Object.assign(new Track(id, TrackType.TEXT), {
    language: lang,
    name: label,
    subtype: TextTrackType.SUBTITLES,
    trackContentId: src,
    trackContentType: 'text/vtt',
  });
}

/**
 * Returns the request with which a cast receiver loads a video. A start date isn't part of the request:
 * `ChromecastHandler` seeks to that date when the video has loaded.
 */
export function createCastRequest(
  media: Media,
  { url, contentType, drm, textTracks = [] }: ResolvedSource & { contentType: string },
  { autoplay, startFrom, metadata: { title, posterUrl } = {} }: LoadRequest,
  shownTextTrack?: PlayerTextTrack,
) {
  const info = new media.MediaInfo(url, contentType);
  info.metadata = Object.assign(new media.GenericMediaMetadata(), {
    title,
    images: posterUrl ? [{ url: posterUrl }] : [],
  });
  info.tracks = textTracks.map((track, index) => createTextTrack(media, track, index));

  const request = new media.LoadRequest(info);
  request.activeTrackIds = [...textTracks.keys()].filter(
    (index) => textTracks[index]?.src === shownTextTrack?.src,
  );
  request.autoplay = autoplay === AutoplayOptions.YES;
  if (typeof startFrom === 'number') request.currentTime = startFrom;
  // Put the DRM options into the request, not into `info`: other devices that are connected to the
  // receiver can read `info`, but not the request.
  request.customData = drm && {
    playReady: getLicenceOptions(drm.playReady),
    widevine: getLicenceOptions(drm.widevine),
  };
  return request;
}
