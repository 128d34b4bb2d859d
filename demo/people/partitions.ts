import { slugify, type Team, teams } from '../catalogue/fixtures/teams';
import type { TextKey } from '../catalogue/texts';
import { HttpError } from '../core/http';

interface Option extends Team {
  /** Set for teams. Clients display their crest next to the name. */
  hasCrest?: true;
}

/**
 * Something that viewers can choose in their account, such as their favourite teams or their region.
 */
export interface Partition {
  /** Name of the partition in URLs. */
  name: string;
  title: TextKey;
  /** Field that has the chosen options in requests and in `Choices`. */
  key: string;
  minOptions: number;
  maxOptions: number;
  /** Set if viewers can't change the option. Their country, for example, is part of the contract. */
  isFixed?: true;
  options: Option[];
}

const createOptions = (...names: string[]) => names.map((name) => ({ id: slugify(name), name }));

export const partitions: Partition[] = [
  {
    name: 'favourite-teams',
    title: 'favouriteTeams',
    key: 'team',
    minOptions: 0,
    maxOptions: 5,
    options: teams.map((team) => ({ ...team, hasCrest: true })),
  },
  {
    name: 'home-region',
    title: 'homeRegion',
    key: 'region',
    minOptions: 1,
    maxOptions: 1,
    options: createOptions(
      'Sable Coast',
      'Corran Strait',
      'Velder Valley',
      'Marrow Hills',
      'The North',
    ),
  },
  {
    name: 'country',
    title: 'country',
    key: 'country',
    minOptions: 1,
    maxOptions: 1,
    isFixed: true,
    options: createOptions('Veldermark', 'Ostervik', 'Corran'),
  },
];

/** Ids of the options that an account has chosen, by the key of the partition. */
export type Choices = Record<string, readonly string[] | undefined>;

export const createChoices = (): Choices => ({ region: ['sable-coast'], country: ['veldermark'] });

export const chosenIdsIn = (choices: Choices) => Object.values(choices).flatMap((ids) => ids ?? []);

function validateOptions(requested: unknown, { key, options }: Partition): string[] {
  const isKnown = (value: unknown) => options.some(({ id }) => id === value);
  if (Array.isArray(requested) && requested.every(isKnown)) return requested;
  throw new HttpError(400, `"${key}" must be a list of its options`);
}

/**
 * Returns the choices after options were added and removed. Throws an error if a partition doesn't
 * allow the change.
 */
export function updateChoices(
  choices: Choices,
  added: Record<string, unknown>,
  removed: Record<string, unknown>,
): Choices {
  const changed = { ...choices };
  for (const key of new Set([...Object.keys(added), ...Object.keys(removed)])) {
    const partition = partitions.find((one) => one.key === key);
    if (!partition) throw new HttpError(400, `There is no partition with the key "${key}"`);
    const removedIds = validateOptions(removed[key] ?? [], partition);
    const addedIds = validateOptions(added[key] ?? [], partition);
    if (removedIds.length + addedIds.length === 0) continue;
    if (partition.isFixed) throw new HttpError(403, `"${key}" cannot be changed`);
    const remaining = (choices[key] ?? []).filter((id) => !removedIds.includes(id));
    const chosen = [...new Set([...remaining, ...addedIds])];
    if (chosen.length < partition.minOptions || chosen.length > partition.maxOptions) {
      const range = `${partition.minOptions} to ${partition.maxOptions}`;
      throw new HttpError(409, `"${key}" takes ${range} options`);
    }
    changed[key] = chosen;
  }
  return changed;
}
