import { isBarred } from '../access';
import { FightCard } from './FightCard';
import { PageLayout } from './PageLayout';
import { PlayButtons } from './PlayButtons';
import { UnlockButton } from './UnlockButton';
import type { PageProps } from './VideoOverlay';

/** A video that can begin, or that can be unlocked. */
export const TitlePage = (props: PageProps) => (
  <PageLayout data={props.data} aside={<FightCard subEvents={props.data.subEvents} />}>
    {isBarred(props.data) ? <UnlockButton onPress={props.loadVideo} /> : <PlayButtons {...props} />}
  </PageLayout>
);
