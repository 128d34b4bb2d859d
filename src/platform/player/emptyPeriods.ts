import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';

type Node = shaka.extern.xml.Node;

/** Elements of a DASH period that contain something to play, or refer to it. */
const contentTags = ['AdaptationSet', 'ImportedMPD'];

const isEmpty = ({ attributes, children, tagName }: Node) =>
  tagName === 'Period' &&
  !attributes['xlink:href'] &&
  !children.some((child: Node) => contentTags.includes(child.tagName));

/**
 * Removes periods without content from a DASH manifest, such as advertisement breaks that weren't
 * filled. Because of one such period, the engine would reject the whole video.
 */
export function removeEmptyPeriods(manifest: Node) {
  manifest.children = manifest.children.filter((child: Node) => !isEmpty(child));
}
