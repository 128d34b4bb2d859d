import { Refusal } from '../core/answer';
import { fieldsOf } from '../core/body';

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

/** The household of the demo account, as the service lists it: by name. */
export const firstProfiles = (): Profile[] => [
  {
    profileId: '3f1c2f0e-7d58-4a35-9d0b-5a1f0c7e4b21',
    displayName: 'Mila',
    avatar: 18,
    type: 'CHILD',
    category: 'SECONDARY',
    preferences: { language: 'en_US', autoAdvance: false },
  },
  {
    profileId: '8a6e5b94-02c3-4d17-8b7f-e9d2a6c01f53',
    displayName: 'Robin',
    avatar: 12,
    type: 'ADULT',
    category: 'MAIN',
    preferences: { language: 'en_US', subTitles: false, autoAdvance: true },
  },
  {
    profileId: 'c47d9e12-6b0a-4f8e-a3c5-1d7b8e90f6a4',
    displayName: 'Theo',
    avatar: 3,
    type: 'ADULT',
    category: 'SECONDARY',
    preferences: { language: 'de_DE', subTitleLanguage: 'en', subTitles: true, autoAdvance: true },
  },
];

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
  const fields = fieldsOf(body, {
    displayName: 'text',
    avatar: 'text',
    type: 'text',
    preferences: 'record',
  });
  const { displayName, type } = fields;
  if (displayName.length > LONGEST_NAME) throw new Refusal(400, '"displayName" is too long');
  if (type !== 'ADULT' && type !== 'CHILD') throw new Refusal(400, '"type" must be ADULT or CHILD');
  const avatar = avatars.indexOf(fields.avatar) + 1;
  if (!avatar) throw new Refusal(400, '"avatar" must be one that the tenant offers');
  for (const [name, value] of Object.entries(fields.preferences)) {
    if (!preferences[name]?.(value)) {
      throw new Refusal(400, `"${name}" is no preference of this kind`);
    }
  }
  return { displayName, avatar, type, preferences: fields.preferences };
}
