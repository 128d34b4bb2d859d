import { $realm } from '../realm/service';

const PROTECTED = ['video_title', 'title', 'videoTitle'];

/**
 * Returns a copy of the data in which video titles are hidden, unless the tenant allows reporting them.
 */
export function removeProtectedData<Data extends object>(data: Data): Data {
  if ($realm.data.settings.contentTitles === 'SHOW') return { ...data };
  const hidden = Object.entries(data).map(([field, value]) => [
    field,
    value && PROTECTED.includes(field) ? '[Not Available]' : value,
  ]);
  return Object.fromEntries(hidden);
}
