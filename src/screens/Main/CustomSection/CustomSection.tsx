import { ROUTE_NAMES } from '../../../navigation/routes';
import { SectionContainer } from '../Section/Section';

/** Any page that the service has and the client has no screen for. */
export const CustomSection = ({ section = '' }: { section?: string }) => (
  <SectionContainer hasSidebar screenName={ROUTE_NAMES.CustomSection} sectionId={section} />
);
