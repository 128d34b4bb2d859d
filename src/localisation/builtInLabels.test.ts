import { expect, test } from 'vitest';
import labels from '../../config/labels';
import * as labelKeys from './labelKeys';

test('without the label service, screens lack only the texts that it alone words', () => {
  const asked = Object.values(labelKeys).flatMap((table) => Object.values<string>(table));
  const lacking = asked.filter((key) => !Object.hasOwn(labels.translations.en_US, key));
  expect([...new Set(lacking)].sort()).toEqual([
    'Dev Menu',
    'adsCountdownAd',
    'adsCountdownOf',
    'audioLanguage',
    'displayLanguage',
    'fontStyle',
    'kids',
    'nameTooShortErrorMessage',
    'on',
    'refreshPin',
    'saveProfile',
    'seasonCounter',
    'seasons',
    'selectProfile',
    'subtitleLanguage',
    'tvPlayerEPG',
    'watchAgain',
    'watchlist',
  ]);
});
