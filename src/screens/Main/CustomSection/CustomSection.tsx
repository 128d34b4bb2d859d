import { ROUTE_NAMES } from '../../../navigation/routes';
import { SectionContainer } from '../Section/Section';

/** The screen for all sections of the service that have no screen of their own. */
export const CustomSection = ({ section = '' }: { section?: string }) => (
  <SectionContainer hasSidebar screenName={ROUTE_NAMES.CustomSection} sectionId={section} />
);
