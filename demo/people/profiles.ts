import { validateFields } from '../core/body';
import { HttpError } from '../core/http';

/** The fields of a profile that viewers can edit. */
export interface ProfileFields {
  displayName: string;
  /** Number of the avatar in the tenant's list of avatars, beginning with 1, or 0 without an avatar. */
  avatar: number;
  type: 'ADULT' | 'CHILD';
  preferences: Record<string, unknown>;
}

export interface Profile extends ProfileFields {
  profileId: string;
  category: 'MAIN' | 'SECONDARY';
}

const isLanguage = (value: unknown) => value === false || typeof value === 'string';
const isBoolean = (value: unknown) => typeof value === 'boolean';
const preferences: Record<string, ((value: unknown) => boolean) | undefined> = {
  audioLanguage: isLanguage,
  autoAdvance: isBoolean,
  language: (value) => typeof value === 'string' && /^[a-z]{2}_[A-Z]{2}$/.test(value),
  subTitleLanguage: isLanguage,
  subTitles: isBoolean,
};

const MAX_NAME_LENGTH = 64;

/**
 * Returns the fields of a new or changed profile if they are valid. Otherwise throws a 400 with the
 * reason.
 */
export function validateProfile(body: unknown, avatars: readonly string[]): ProfileFields {
  const fields = validateFields(body, {
    displayName: 'text',
    avatar: 'any?',
    type: 'text',
    preferences: 'record',
  });
  const { displayName, type } = fields;
  if (displayName.length > MAX_NAME_LENGTH) throw new HttpError(400, 'nameTooLongErrorMessage');
  if (type !== 'ADULT' && type !== 'CHILD') {
    throw new HttpError(400, '"type" must be ADULT or CHILD');
  }
  const avatar = avatars.indexOf(String(fields.avatar)) + 1;
  // Accept profiles without an avatar if the tenant offers none.
  if (!avatar && avatars.length > 0) {
    throw new HttpError(400, '"avatar" must be one that the tenant offers');
  }
  for (const [name, value] of Object.entries(fields.preferences)) {
    if (!preferences[name]?.(value)) {
      throw new HttpError(400, `"${name}" is no preference, or has the wrong type`);
    }
  }
  return { displayName, avatar, type, preferences: fields.preferences };
}
