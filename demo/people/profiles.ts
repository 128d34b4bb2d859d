import { validateFields } from '../core/body';
import { HttpError } from '../core/http';

/** What a viewer chooses about a profile. */
export interface ProfileFields {
  displayName: string;
  /** The number of one of the faces that the tenant offers. */
  avatar: number;
  type: 'ADULT' | 'CHILD';
  preferences: Record<string, unknown>;
}

/** One of the people who watch with an account. */
export interface Profile extends ProfileFields {
  profileId: string;
  category: 'MAIN' | 'SECONDARY';
}

const isLanguage = (value: unknown) => value === false || typeof value === 'string';
const isSwitch = (value: unknown) => typeof value === 'boolean';
const preferences: Record<string, ((value: unknown) => boolean) | undefined> = {
  audioLanguage: isLanguage,
  autoAdvance: isSwitch,
  language: (value) => typeof value === 'string' && /^[a-z]{2}_[A-Z]{2}$/.test(value),
  subTitleLanguage: isLanguage,
  subTitles: isSwitch,
};

const LONGEST_NAME = 64;

/** What was chosen, or a 400 that names the first thing that is wrong. */
export function profileFieldsIn(body: unknown, avatars: readonly string[]): ProfileFields {
  const fields = validateFields(body, {
    displayName: 'text',
    avatar: 'text',
    type: 'text',
    preferences: 'record',
  });
  const { displayName, type } = fields;
  if (displayName.length > LONGEST_NAME) throw new HttpError(400, 'nameTooLongErrorMessage');
  if (type !== 'ADULT' && type !== 'CHILD')
    throw new HttpError(400, '"type" must be ADULT or CHILD');
  const avatar = avatars.indexOf(fields.avatar) + 1;
  if (!avatar) throw new HttpError(400, '"avatar" must be one that the tenant offers');
  for (const [name, value] of Object.entries(fields.preferences)) {
    if (!preferences[name]?.(value)) {
      throw new HttpError(400, `"${name}" is no preference of this kind`);
    }
  }
  return { displayName, avatar, type, preferences: fields.preferences };
}
