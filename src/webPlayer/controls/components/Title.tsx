/*
 * Displays the title from the player state, and nothing while that title is empty, even if the
 * props contain one.
 */
import { usePlayerContext } from '../context/PlayerContext';

interface Props {
  title?: string;
}

export const Title = ({ title }: Props) => (
  <div className="tk-title">
    <p>{title}</p>
  </div>
);

export function ConnectedTitle(props: Props) {
  const { title } = usePlayerContext().state;
  return title ? <Title title={title} {...props} /> : null;
}
