/*
 * Reads the chosen video and engine from the URL once, when the module is loaded, so another
 * choice needs a new page load.
 */
import { cases, engines } from './choices';

const asked = new URLSearchParams(location.search);

export const isGalleryAsked = asked.get('case') === 'gallery';

/** What the address asks for, else the first one. */
function chosenFrom<Choice>(choices: Record<string, Choice>, name: string): [string, Choice] {
  const entries = Object.entries(choices);
  const [first] = entries;
  if (!first) throw new Error(`There is nothing to choose for "${name}"`);
  // `?engine=hls` selects HLS, whereas `?engine=x` or no parameter selects `dash`, the first key.
  return entries.find(([key]) => key === asked.get(name)) ?? first;
}

export const [caseName, video] = chosenFrom(cases, 'case');
export const [engineName, engine] = chosenFrom(engines, 'engine');
