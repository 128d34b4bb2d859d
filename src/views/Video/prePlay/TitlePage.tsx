import { isRestricted } from '../access';
import { FightCard } from './FightCard';
import { PageLayout } from './PageLayout';
import { PlayButtons } from './PlayButtons';
import { UnlockButton } from './UnlockButton';
import type { PageProps } from './VideoOverlay';

/** The page of a video that can be played or unlocked. */
export const TitlePage = (props: PageProps) => (
  <PageLayout data={props.data} aside={<FightCard subEvents={props.data.subEvents} />}>
    {isRestricted(props.data) ? (
      <UnlockButton onPress={props.loadVideo} />
    ) : (
      <PlayButtons {...props} />
    )}
  </PageLayout>
);
