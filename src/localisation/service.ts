import { $http } from '../foundation/http/client';
import { getLanguageHeaderKey } from '../foundation/http/language';
import { $storage } from '../foundation/storage';
import type { LabelValues } from '../foundation/text';
import { Platform } from '../platform/Platform';
import { loadLocale } from './dateLocales';
import { getPreferredLocale } from './locales';
import { Translation } from './Translation';

/** Storage key of the locale with which the client starts the next time. */
const CHOSEN_LOCALE_KEY = 'SELECTED_LOCALE';
/**
 * Storage key of the device's own locale. Only set while a viewer's preferred locale replaces the
 * device's own.
 */
const DEVICE_LOCALE_KEY = 'OWN_LOCALE';

export const $translation = new Translation({ http: $http, storageProvider: $storage });

export const translate = (key: string, values?: LabelValues): string =>
  $translation.get(key, values);

/** Formats a duration in whole minutes with their unit, such as "12 minutes". */
export function formatMinutes(seconds: number): string {
  const language = $translation.selectedLocale?.split('_')[0] || undefined;
  const words = { style: 'unit', unit: 'minute', unitDisplay: 'long' } as const;
  return new Intl.NumberFormat(language, words).format(Math.floor(seconds / 60));
}

/** Whether a text from the service is a label key, and not a text to display. */
export const isLabelKey = (text: string): boolean => Object.hasOwn($translation.labels, text);

export const toLanguageString = ({ language, region }: { language: string; region: string }) =>
  `${language}_${region}`;

/**
 * Loads the texts of the stored locale. If the service doesn't send any, uses stored or built-in texts.
 */
export async function setupTranslations(): Promise<void> {
  const { labels } = $translation;
  try {
    const storedLocale = await $storage.get(CHOSEN_LOCALE_KEY);
    if (storedLocale) Platform.setLocale(storedLocale);
    await $translation.fetch(getLanguageHeaderKey());
  } catch (error) {
    console.warn('The labels could not be loaded from the service', error);
    // Use fallback texts if loading the labels has failed. If only storing them has failed, the new
    // labels apply already.
    if ($translation.labels === labels) await applyFallbackLabels();
  }
}

/** Applies the texts that are stored on the device or, without any, the built-in English ones. */
async function applyFallbackLabels() {
  const reportFailure = (error: unknown) =>
    console.warn('The stored or built-in labels could not be applied', error);
  if (await $translation.hydrate().catch(reportFailure)) return;
  try {
    const { default: labels } = await import('../../config/labels');
    // Don't wait until the texts have been stored, because they apply at once.
    $translation.update(labels).catch(reportFailure);
  } catch (error) {
    reportFailure(error);
  }
}

const languageOf = (locale: string | undefined) => locale?.split('_', 1)[0];
/**
 * Whether the current texts are in the language of this locale. The service sends other texts if it
 * lacks the requested language.
 */
const hasTextsFor = (locale: string) =>
  languageOf(locale) === languageOf($translation.selectedLocale);

/**
 * Returns the locale for parts of the interface that have to match the texts. For example, English texts
 * in a client with the locale "en_AU" lead to "en_AU", and German texts to "de_DE".
 */
export function getTextLocale(): string {
  const locale = Platform.locale();
  return hasTextsFor(locale) ? locale : ($translation.selectedLocale ?? locale);
}

/**
 * Loads the date formats for the language of the texts. Uses those of the viewer's preferred locale if
 * it has the same language.
 */
export function loadDates(): Promise<void> {
  const preferred = getPreferredLocale();
  return loadLocale(preferred && hasTextsFor(preferred) ? preferred : getTextLocale());
}

async function loadLanguage(locale: string) {
  await loadLocale(locale);
  Platform.setLocale(locale);
  await $translation.fetch(getLanguageHeaderKey());
  // Load the date formats again: the service may have sent texts in another language than the requested
  // one.
  await loadDates();
}

async function switchLanguage(locale: string) {
  const previous = { locale: Platform.locale(), labels: $translation.labels };
  try {
    await loadLanguage(locale);
  } catch (error) {
    // Restore the previous locale if loading the new labels has failed. If only storing them has
    // failed, the new labels apply already.
    if ($translation.labels === previous.labels) {
      Platform.setLocale(previous.locale);
      await loadDates();
    }
    throw error;
  }
  await $storage.set(CHOSEN_LOCALE_KEY, locale);
}

let changes: Promise<unknown> = Promise.resolve();

/** Runs changes of the language one after another, so that the latest choice remains. */
function enqueue<Result>(change: () => Promise<Result>): Promise<Result> {
  const result = changes.then(change);
  // Ignore the error of this change here, so that the next change still runs. The caller of `enqueue`
  // handles the error.
  changes = result.catch(() => {});
  return result;
}

/**
 * Changes the language of the client to one that was chosen on this device. The client also uses this
 * language after the next start.
 */
export const changeLocale = (locale: string) =>
  enqueue(async () => {
    await switchLanguage(locale);
    await $storage.remove(DEVICE_LOCALE_KEY);
  });

/**
 * Changes the language of the client to the one that the viewer prefers. Without a preference, restores
 * the device's own language. Returns whether the language has changed.
 */
export const applyPreferredLocale = (preferred?: string) =>
  enqueue(async () => {
    const deviceLocale = await $storage.get(DEVICE_LOCALE_KEY);
    const previous = Platform.locale();
    const next = preferred || deviceLocale || previous;
    if (next !== previous) await switchLanguage(next);
    if (!preferred) await $storage.remove(DEVICE_LOCALE_KEY);
    else if (!deviceLocale && preferred !== previous)
      await $storage.set(DEVICE_LOCALE_KEY, previous);
    return next !== previous;
  });

/** Returns the locale that the client uses for viewers who prefer none. */
export const getDeviceLocale = async () =>
  (await $storage.get(DEVICE_LOCALE_KEY)) || Platform.locale();

/**
 * Waits until no change of the language is pending. Use this before a restart: new texts are applied
 * before their locale is stored, and a restart in between would lose the choice.
 */
export async function waitForLocaleChanges(): Promise<void> {
  const pendingChanges = changes;
  await pendingChanges;
  if (pendingChanges !== changes) await waitForLocaleChanges();
}
