import { ContentSection } from '../../../lib/store/content/vocabulary';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { Section } from '../Section/Section';

export const Home = () => <Section screenName={ROUTE_NAMES.Home} sectionId={ContentSection.HOME} />;
