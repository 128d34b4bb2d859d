import { ROUTE_NAMES } from '../../../navigation/routes';
import { Section } from '../Section/Section';

/** Any page that the platform has and the client has no screen for. */
export const CustomSection = ({ section = '' }: { section?: string }) => (
  // Another section is another page, with its own place and rows.
  <Section key={section} screenName={ROUTE_NAMES.CustomSection} sectionId={section} />
);
