import { usePlayerContext } from '../context/PlayerContext';
import { css } from '../helpers/css';

interface Props {
  waiting?: boolean;
  className?: string;
}

export const Loader = ({ waiting, className }: Props) => (
  <div className={css('tk-loader', className, waiting && 'tk-waiting')} />
);

export const ConnectedLoader = (props: Props) => (
  <Loader waiting={usePlayerContext().state.waiting} {...props} />
);
