import { usePlayerContext } from '../context/PlayerContext';
import type { PlayerUiState } from '../context/state';

interface Props {
  isActive?: boolean;
  posterUrl?: string;
}

export const Poster = ({ isActive, posterUrl }: Props) =>
  isActive && (
    <div className="tk-poster">
      <img src={posterUrl} alt="" />
    </div>
  );

/**
 * Whether the player displays no video: before it starts, after it has ended, or while it plays on
 * another device.
 */
export const isWithoutPicture = ({ hasPlayed, hasEnded, isCasting }: PlayerUiState) =>
  !hasPlayed || hasEnded || isCasting;

export function ConnectedPoster(props: Props) {
  const { state } = usePlayerContext();
  const { posterUrl } = { ...state, ...props };
  const isActive = Boolean(posterUrl) && isWithoutPicture(state);
  return <Poster isActive={isActive} posterUrl={posterUrl} {...props} />;
}
