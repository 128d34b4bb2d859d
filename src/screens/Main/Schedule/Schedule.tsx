/*
 * Displays the schedule through the general Section, which gets a fixed section id.
 */
import { ContentSection } from '../../../lib/store/content/vocabulary';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { Section } from '../Section/Section';

export const Schedule = () => (
  <Section screenName={ROUTE_NAMES.Schedule} sectionId={ContentSection.SCHEDULE} />
);
