/*
 * Answers the client's request for labels with the texts of the one locale that suits the
 * request's headers, after filling in the addresses that depend on the server's origin.
 */
import { DEFAULT_LOCALE, localeOf } from '../catalogue/texts';
import { forApp } from '../core/routes';
import { labels } from '../labels/labels';

export const labelsRoutes = [
  forApp.get('/api/v2/label', ({ headers, origin }) => {
    const locale = localeOf(headers);
    const texts = labels[locale];
    // Viewers read this address within a sentence, so it has the host and port but no protocol.
    const address = `${new URL(origin).host}/pin`;
    return {
      default_locale: `${DEFAULT_LOCALE.language}_${DEFAULT_LOCALE.region}`,
      selected_locale: locale,
      translations: {
        [locale]: {
          ...texts,
          forgotPinEmailSent: texts.forgotPinEmailSent.replace('{{address}}', address),
          pinLoginUrl: `${origin}/activate`,
        },
      },
    };
  }),
];
