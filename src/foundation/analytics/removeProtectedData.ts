import { $realm } from '../realm/service';

const PROTECTED = ['video_title', 'title', 'videoTitle'];

/** A copy that names no title, unless the realm lets others know what its viewers watch. */
export function removeProtectedData<Data extends object>(data: Data): Data {
  if ($realm.data.settings.contentTitles === 'SHOW') return { ...data };
  const hidden = Object.entries(data).map(([field, value]) => [
    field,
    value && PROTECTED.includes(field) ? '[Not Available]' : value,
  ]);
  return Object.fromEntries(hidden);
}
