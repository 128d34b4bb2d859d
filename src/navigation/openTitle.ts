import { navigate } from './navigator';
import { STACK_NAMES } from './routes';

/** Plays a video or a live event. */
export const openTitle = ({ id, type }: { id: number | string; type: string }) =>
  navigate(STACK_NAMES.VideoPlayer, { id, type });
