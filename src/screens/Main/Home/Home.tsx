/*
 * Shows the home section in the shared section screen, with the sidebar, under the Home route.
 */
import { ContentSection } from '../../../lib/store/content/vocabulary';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { SectionContainer } from '../Section/Section';

export const Home = () => (
  <SectionContainer hasSidebar screenName={ROUTE_NAMES.Home} sectionId={ContentSection.HOME} />
);
