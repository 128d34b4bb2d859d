import { DEFAULT_LOCALE, localeOf } from '../catalogue/texts';
import { forApp } from '../core/routes';
import { labels } from '../labels/labels';

export const labelsRoutes = [
  forApp.get('/api/v2/label', ({ headers, origin }) => {
    const locale = localeOf(headers);
    return {
      default_locale: `${DEFAULT_LOCALE.language}_${DEFAULT_LOCALE.region}`,
      selected_locale: locale,
      translations: { [locale]: { ...labels[locale], pinLoginUrl: `${origin}/activate` } },
    };
  }),
];
