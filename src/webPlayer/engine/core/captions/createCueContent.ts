/**
 * Returns the text of a caption as elements. The browser parses the text and accepts only the few tags
 * that are allowed in captions.
 */
export function createCueContent(cue: VTTCue) {
  const content = cue.getCueAsHTML();
  // Add a prefix to the classes of the caption: otherwise it could use all styles of the page, and
  // display a box that looks like one of the client's messages.
  for (const element of content.querySelectorAll('[class]')) {
    element.className = Array.from(element.classList, (name) => `tk-cue-${name}`).join(' ');
  }
  return content;
}
