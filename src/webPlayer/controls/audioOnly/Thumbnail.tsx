import { formatTimeOfDay } from '../../../platform/player/controls/times';
import { ConnectedLoader } from '../components/Loader';
import { usePlayerContext } from '../context/PlayerContext';
import { css } from '../helpers/css';
import { Image } from './Image';
import { ConnectedPlayPause } from './PlayPause';

interface Props {
  imgSrc?: string;
  imgAlt?: string;
  /** Scheduled start of the programme, in milliseconds since 1970. */
  dateTime?: number;
}

/**
 * The image of a programme without video. It contains the play button or, before the start, the
 * scheduled time.
 */
export function ConnectedThumbnail({ imgSrc, imgAlt = 'Thumbnail', dateTime }: Props) {
  const { isReady } = usePlayerContext().state;
  return (
    <div className="tk-thumbnail-wrapper">
      <div className="tk-thumbnail">
        <div className={css('tk-thumbnail__play', isReady && 'tk-thumbnail__play--ready')}>
          <ConnectedPlayPause />
          <ConnectedLoader />
        </div>
        {dateTime && !isReady && (
          <div className="tk-thumbnail__schedule">
            <div className="tk-thumbnail__time">{formatTimeOfDay(dateTime)}</div>
            <div className="tk-thumbnail__date">{formatTimeOfDay(dateTime, 'P')}</div>
          </div>
        )}
        <Image src={imgSrc} alt={imgAlt} />
      </div>
    </div>
  );
}
