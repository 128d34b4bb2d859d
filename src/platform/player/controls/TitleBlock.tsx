import type { NativePlayerViewProps } from '../contract';
import { timeOfDay } from './times';

interface Props {
  view: NativePlayerViewProps;
  /** It plays what is on air right now. */
  isOnAir: boolean;
}

/** What plays: the title and, of a live channel, the programme that is on. */
export function TitleBlock({ view, isOnAir }: Props) {
  const { metadata, nowPlaying, translations } = view;
  const logo = metadata?.channelLogoUrl ?? nowPlaying?.channelLogoUrl;
  const { startDate, endDate, dateFormat } = nowPlaying ?? {};
  const times = [startDate, endDate].map((time) => timeOfDay(time, dateFormat)).filter(Boolean);
  return (
    <div className="player-title">
      {logo && <img src={logo} alt="" />}
      <h1>{metadata?.title || nowPlaying?.title}</h1>
      {(isOnAir || times.length > 0) && (
        <div>
          {isOnAir && <strong>{translations.live}</strong>}
          <span>{times.join(' – ')}</span>
        </div>
      )}
      {metadata?.description && <p>{metadata.description}</p>}
    </div>
  );
}
