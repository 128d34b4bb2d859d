import { isWebBased } from '../../platform/detection';

/**
 * Maximum numbers of lines of the texts beside the cards of a row. `titleAlone` applies if there is no
 * description.
 */
const NUMBEROF_LINES = {
  regular: { title: 2, titleAlone: 4, description: isWebBased ? 3 : 4 },
  poster: { title: 3, titleAlone: 4, description: isWebBased ? 5 : 7 },
};

export function getInlineNumberOfLines(description = '', isPoster = false) {
  const lines = NUMBEROF_LINES[isPoster ? 'poster' : 'regular'];
  return { title: description ? lines.title : lines.titleAlone, description: lines.description };
}
