import type { NativePlayerViewProps } from '../contract';
import { formatTimeOfDay } from './times';

interface Props {
  view: NativePlayerViewProps;
  /** Whether the latest part of a live stream is playing. The viewer then sees the badge "Live". */
  isOnAir: boolean;
}

/**
 * The title and description of the video. On a live channel, also the channel's logo and the times of
 * the programme.
 */
export function TitleBlock({ view, isOnAir }: Props) {
  const { metadata, nowPlaying, translations } = view;
  const logo = metadata?.channelLogoUrl ?? nowPlaying?.channelLogoUrl;
  const { startDate, endDate, dateFormat } = nowPlaying ?? {};
  const times = [startDate, endDate]
    .map((time) => formatTimeOfDay(time, dateFormat))
    .filter(Boolean);
  return (
    <div className="player-title">
      {logo && <img src={logo} alt="" />}
      <h1>{metadata?.title || nowPlaying?.title}</h1>
      {(isOnAir || times.length > 0) && (
        <div>
          {isOnAir && <strong>{translations.live}</strong>}
          {/* Don't use a `span`: in the controls, it would order the times from left to right in every
              layout. */}
          {times.join(' – ')}
        </div>
      )}
      {metadata?.description && <p>{metadata.description}</p>}
    </div>
  );
}
