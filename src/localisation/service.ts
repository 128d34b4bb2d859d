import { $http } from '../foundation/http/client';
import { getLanguageHeaderKey } from '../foundation/http/language';
import { $storage } from '../foundation/storage';
import type { LabelValues } from '../foundation/text';
import { Platform } from '../platform/Platform';
import { loadLocale } from './dateLocales';
import { getPreferredLocale } from './locales';
import { Translation } from './Translation';

/** Where the language that was chosen last is stored. */
const CHOSEN_LOCALE = 'SELECTED_LOCALE';
/** The set's own language, while a viewer's is spoken in its place. */
const OWN_LOCALE = 'OWN_LOCALE';

export const $translation = new Translation({ http: $http, storageProvider: $storage });

export const translate = (key: string, values?: LabelValues): string =>
  $translation.get(key, values);

/** Whole minutes with their unit, as they stand in one of the texts: "12 minutes". */
export function minutesInWords(seconds: number): string {
  const language = $translation.selectedLocale?.split('_')[0] || undefined;
  const words = { style: 'unit', unit: 'minute', unitDisplay: 'long' } as const;
  return new Intl.NumberFormat(language, words).format(Math.floor(seconds / 60));
}

/** Whether a text of the service is the key of a label rather than words of its own. */
export const isLabelKey = (text: string): boolean => Object.hasOwn($translation.labels, text);

export const toLanguageString = ({ language, region }: { language: string; region: string }) =>
  `${language}_${region}`;

/** Loads the texts of the chosen language; without the label service, those at hand have to do. */
export async function setupTranslations(): Promise<void> {
  const { labels } = $translation;
  try {
    const chosen = await $storage.get(CHOSEN_LOCALE);
    if (chosen) Platform.setLocale(chosen);
    await $translation.fetch(getLanguageHeaderKey());
  } catch (error) {
    console.warn('Failed to load the labels', error);
    // On a set without room to keep them, the new texts are in use all the same.
    if ($translation.labels === labels) await takeLabelsAtHand();
  }
}

/** What the set kept is in the viewer's language; what is built in is English. */
async function takeLabelsAtHand() {
  const reportFailure = (error: unknown) =>
    console.warn('Failed to take up the labels at hand', error);
  if (await $translation.hydrate().catch(reportFailure)) return;
  try {
    const { default: labels } = await import('../../config/labels');
    // The texts hold at once; start-up need not wait until they are stored.
    $translation.update(labels).catch(reportFailure);
  } catch (error) {
    reportFailure(error);
  }
}

/**
 * Dates read as the account writes them, else in the language of the texts. In the set's own language
 * they read as its region writes them.
 */
export function loadDates(): Promise<void> {
  const preferred = getPreferredLocale();
  if (preferred) return loadLocale(preferred);
  const { selectedLocale } = $translation;
  const isOfRegion = selectedLocale?.startsWith(`${Platform.lang}_`);
  return loadLocale(isOfRegion || !selectedLocale ? Platform.locale() : selectedLocale);
}

async function take(locale: string) {
  await loadLocale(locale);
  Platform.setLocale(locale);
  await $translation.fetch(getLanguageHeaderKey());
  // The service may have no texts in the language that was asked for.
  await loadDates();
}

async function speak(locale: string) {
  const before = { locale: Platform.locale(), labels: $translation.labels };
  try {
    await take(locale);
  } catch (error) {
    // Dates and the set's language go with the texts, which a full set may have taken up all the same.
    if ($translation.labels === before.labels) {
      Platform.setLocale(before.locale);
      await loadDates();
    }
    throw error;
  }
  await $storage.set(CHOSEN_LOCALE, locale);
}

let changes: Promise<unknown> = Promise.resolve();

/** One after the other, so that the newest choice is the one that stays. */
function inTurn<Result>(change: () => Promise<Result>): Promise<Result> {
  const changed = changes.then(change);
  // Who asked for the change learns of its failure.
  changes = changed.catch(() => {});
  return changed;
}

/** Makes the client speak another language, now and after the next start: it was chosen on this set. */
export const changeLocale = (locale: string) =>
  inTurn(async () => {
    await speak(locale);
    await $storage.remove(OWN_LOCALE);
  });

/**
 * Speaks the language that a viewer prefers; for one who prefers none, the set's own again. Tells
 * whether that is another one than before.
 */
export const speakFor = (preferred?: string) =>
  inTurn(async () => {
    const own = await $storage.get(OWN_LOCALE);
    const before = Platform.locale();
    const wanted = preferred || own || before;
    if (wanted !== before) await speak(wanted);
    if (!preferred) await $storage.remove(OWN_LOCALE);
    else if (!own && preferred !== before) await $storage.set(OWN_LOCALE, before);
    return wanted !== before;
  });

/** Returns the locale that the client uses for viewers who prefer none. */
export const getDeviceLocale = async () => (await $storage.get(OWN_LOCALE)) || Platform.locale();

/**
 * Ends when no change of the language is under way. New labels may ask for a restart before the
 * choice that brought them is stored: a restart that doesn't wait for this loses the choice.
 */
export async function whenLocaleIsSettled(): Promise<void> {
  const awaited = changes;
  await awaited;
  if (awaited !== changes) await whenLocaleIsSettled();
}
