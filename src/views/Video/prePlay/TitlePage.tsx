import { isRestricted } from '../access';
import { FightCard } from './FightCard';
import { PageLayout } from './PageLayout';
import { PlayButtons } from './PlayButtons';
import { UnlockButton } from './UnlockButton';
import type { PageProps } from './VideoOverlay';

/**
 * The page before a video, with buttons that start the video. If the video is locked, a button leads to
 * the plans or to the sign-in instead.
 */
export const TitlePage = (props: PageProps) => (
  <PageLayout data={props.data} aside={<FightCard subEvents={props.data.subEvents} />}>
    {isRestricted(props.data) ? (
      <UnlockButton onPress={props.loadVideo} />
    ) : (
      <PlayButtons {...props} />
    )}
  </PageLayout>
);
