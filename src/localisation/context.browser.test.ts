import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

interface Screen {
  show(userLanguage?: string): void;
  /** How often the plans were asked for. */
  plans: number;
}

// As text, since the test runner rewrites imports that it sees.
const screenInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { TranslationContextProvider, useTranslate } = await import('/src/localisation/context.tsx');
  const { Platform } = await import('/src/platform/Platform.ts');
  Platform.setRealmLocales([{ language: 'de', region: 'DE' }, { language: 'ar', region: 'AE' }]);

  const root = ReactDOM.createRoot(document.body);
  const title = React.createElement(function Title() {
    const { locale, translate } = useTranslate();
    return locale + ' ' + translate('home');
  });
  const labels = {};
  const screen = {
    plans: 0,
    show: (userLanguage) =>
      root.render(
        React.createElement(
          TranslationContextProvider,
          { value: labels, userLanguage, iapManager },
          title,
        ),
      ),
  };
  const iapManager = { fetchLicences: async () => void screen.plans++ };
  return screen;
})()`;

const titles: Record<string, string> = { 'de-DE': 'Start', 'ar-AE': 'الرئيسية' };

test("a screen speaks the account's language as soon as it is known, and so do the plans", async () => {
  const { page } = await openModules();
  await page.route('**/label', async (route) => {
    const language = (await route.request().headerValue('accept-language')) ?? '';
    const translations = { de_DE: { home: titles[language] } };
    await route.fulfill({ json: { selected_locale: 'de_DE', translations } });
  });
  const screen = (await page.evaluateHandle(screenInPage)) as JSHandle<Screen>;
  const text = () => page.textContent('body');

  await screen.evaluate((screen) => screen.show());
  await expect.poll(text).toBe(' __##home##__');
  await screen.evaluate((screen) => screen.show('de-DE'));
  await expect.poll(text).toBe('de_DE Start');
  await screen.evaluate((screen) => screen.show('ar-AE'));
  await expect.poll(text).toBe('ar_AE الرئيسية');
  expect(await screen.evaluate(({ plans }) => plans)).toBe(2);
});
