import { cases, engines } from './choices';

const parameters = new URLSearchParams(location.search);

export const isGallery = parameters.get('case') === 'gallery';

/**
 * Returns the key and the value of the choice that a URL parameter selects. By default, this is the
 * first choice.
 */
function getSelected<Choice>(choices: Record<string, Choice>, name: string): [string, Choice] {
  const entries = Object.entries(choices);
  const [first] = entries;
  if (!first) throw new Error(`There are no choices for the URL parameter "${name}"`);
  return entries.find(([key]) => key === parameters.get(name)) ?? first;
}

export const [caseName, video] = getSelected(cases, 'case');
export const [engineName, engine] = getSelected(engines, 'engine');
