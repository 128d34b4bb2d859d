import { slugify, type Team, teams } from '../catalogue/fixtures/teams';
import type { TextKey } from '../catalogue/texts';
import { HttpError } from '../core/http';

interface Option extends Team {
  /** Teams have crests. */
  hasCrest?: true;
}

/** What the service asks its viewers to choose. */
export interface Partition {
  /** How it is called in addresses. */
  name: string;
  title: TextKey;
  /** What the chosen options stand under. */
  key: string;
  least: number;
  most: number;
  /** The country comes with the contract. */
  isFixed?: true;
  options: Option[];
}

const placesOf = (...names: string[]) => names.map((name) => ({ id: slugify(name), name }));

export const partitions: Partition[] = [
  {
    name: 'favourite-teams',
    title: 'favouriteTeams',
    key: 'team',
    least: 0,
    most: 5,
    options: teams.map((team) => ({ ...team, hasCrest: true })),
  },
  {
    name: 'home-region',
    title: 'homeRegion',
    key: 'region',
    least: 1,
    most: 1,
    options: placesOf('Sable Coast', 'Corran Strait', 'Velder Valley', 'Marrow Hills', 'The North'),
  },
  {
    name: 'country',
    title: 'country',
    key: 'country',
    least: 1,
    most: 1,
    isFixed: true,
    options: placesOf('Veldermark', 'Ostervik', 'Corran'),
  },
];

/** The ids of the chosen options, by the key of their partition. */
export type Choices = Record<string, readonly string[] | undefined>;

export const firstChoices = (): Choices => ({ region: ['sable-coast'], country: ['veldermark'] });

export const chosenIn = (choices: Choices) => Object.values(choices).flatMap((ids) => ids ?? []);

function optionsIn(given: unknown, { key, options }: Partition): string[] {
  const isKnown = (value: unknown) => options.some(({ id }) => id === value);
  if (Array.isArray(given) && given.every(isKnown)) return given;
  throw new HttpError(400, `"${key}" must be a list of its options`);
}

/** What is chosen after a change, or why that cannot be. */
export function changedChoices(
  choices: Choices,
  added: Record<string, unknown>,
  removed: Record<string, unknown>,
): Choices {
  const changed = { ...choices };
  for (const key of new Set([...Object.keys(added), ...Object.keys(removed)])) {
    const partition = partitions.find((one) => one.key === key);
    if (!partition) throw new HttpError(400, `There is nothing to choose under "${key}"`);
    const gone = optionsIn(removed[key] ?? [], partition);
    const come = optionsIn(added[key] ?? [], partition);
    if (gone.length + come.length === 0) continue;
    if (partition.isFixed) throw new HttpError(403, `"${key}" cannot be changed`);
    const held = (choices[key] ?? []).filter((id) => !gone.includes(id));
    const chosen = [...new Set([...held, ...come])];
    if (chosen.length < partition.least || chosen.length > partition.most) {
      throw new HttpError(409, `"${key}" takes ${partition.least} to ${partition.most} options`);
    }
    changed[key] = chosen;
  }
  return changed;
}
