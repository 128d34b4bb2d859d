/*
 * Shows the fixed browse section in the shared section container, with the sidebar beside it.
 */
import { ContentSection } from '../../../lib/store/content/vocabulary';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { SectionContainer } from '../Section/Section';

export const Browse = () => (
  <SectionContainer hasSidebar screenName={ROUTE_NAMES.Browse} sectionId={ContentSection.BROWSE} />
);
