/*
 * Runs the translation provider in a real page and follows a change of language from the request
 * for labels to the text on the screen. The test answers the label requests itself, and a script
 * in the page renders the provider again whenever the translation service reports new labels. The
 * returned `screen` object connects both sides: the page puts `changeLocale` and a counter into
 * it, and the test calls and reads them through a handle.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../test/runInPage';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

interface Screen {
  changeLocale(locale: string): Promise<void>;
  /** Number of times that the plans were requested. */
  plans: number;
}

/**
 * `Title` is memoised and `page` is created once, so rendering the root again isn't enough to
 * update the text. The title changes because the provider passes on a new `translate` function for
 * each set of labels.
 */
const screenInPage = `(async () => {
  const { createElement, memo } = (await import('/@id/react')).default;
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { TranslationContextProvider, useTranslate } = await import('/src/localisation/context.tsx');
  const { $translation } = await import('/src/localisation/service.ts');
  const { Platform } = await import('/src/platform/Platform.ts');
  Platform.setRealmLocales([{ language: 'de', region: 'DE' }, { language: 'ar', region: 'AE' }]);

  const screen = { plans: 0 };
  const iapManager = { fetchLicences: async () => void screen.plans++ };
  const Title = memo(({ translate }) => translate('home'));
  const page = createElement(function Page() {
    const { translate, changeLocale } = useTranslate();
    Object.assign(screen, { changeLocale });
    return createElement(Title, { translate });
  });
  const root = ReactDOM.createRoot(document.body);
  const render = () =>
    root.render(
      createElement(TranslationContextProvider, { value: $translation.labels, iapManager }, page),
    );
  $translation.addListener({ notifyTranslationChange: render });
  render();
  return screen;
})()`;

const titles: Record<string, string> = { 'de-DE': 'Start', 'ar-AE': 'الرئيسية' };

test('a new language applies to all displayed texts, and the plans are reloaded', async () => {
  const { page } = await openModules();
  await page.route('**/label', async (route) => {
    const language = (await route.request().headerValue('accept-language')) ?? '';
    // The answer names de_DE for both languages. Only the text depends on the requested language,
    // so the title shows which header was sent.
    const translations = { de_DE: { home: titles[language] } };
    await route.fulfill({ json: { selected_locale: 'de_DE', translations } });
  });
  const screen = await runInPage<Screen>(page, screenInPage);
  const text = () => page.textContent('body');

  // Before labels arrive, the marked key is displayed. Waiting for it also ensures that `Page` has
  // rendered and stored `changeLocale`.
  await expect.poll(text).toBe('__##home##__');
  await screen.evaluate((screen) => screen.changeLocale('de_DE'));
  await expect.poll(text).toBe('Start');
  await screen.evaluate((screen) => screen.changeLocale('ar_AE'));
  await expect.poll(text).toBe('الرئيسية');
  // Each of the two changes requests the plans once, and the first render doesn't: 0 + 1 + 1 = 2.
  expect(await screen.evaluate(({ plans }) => plans)).toBe(2);
});
