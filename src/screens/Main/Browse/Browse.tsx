import { ContentSection } from '../../../lib/store/content/vocabulary';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { Section } from '../Section/Section';

export const Browse = () => (
  <Section screenName={ROUTE_NAMES.Browse} sectionId={ContentSection.BROWSE} />
);
