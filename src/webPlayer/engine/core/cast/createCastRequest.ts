import { AutoplayOptions } from '../constants';
import { headersOf } from '../tools';
import type { KeySystemOptions, LoadRequest, PlayerTextTrack, ResolvedSource } from '../types';
import type { CastScript } from './castScript';

type Media = CastScript['media'];

const licenceOf = (options?: KeySystemOptions) =>
  options && {
    customData: options.customData,
    headers: headersOf(options),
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

/** What a receiver is told of a video. */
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
  // Unlike what stands in the media, other devices that are connected do not get to see it.
  request.customData = drm && {
    playReady: licenceOf(drm.playReady),
    widevine: licenceOf(drm.widevine),
  };
  return request;
}
