import { ROUTE_NAMES } from '../../../navigation/routes';
import { SectionContainer } from '../Section/Section';

/** The screen for sections of the service that have no separate screen in the client. */
export const CustomSection = ({ section = '' }: { section?: string }) => (
  <SectionContainer hasSidebar screenName={ROUTE_NAMES.CustomSection} sectionId={section} />
);
