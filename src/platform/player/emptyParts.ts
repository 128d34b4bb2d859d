import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';

type Node = shaka.extern.xml.Node;

/** What a part has to play, or where that comes from. */
const contents = ['AdaptationSet', 'ImportedMPD'];

const isEmpty = ({ attributes, children, tagName }: Node) =>
  tagName === 'Period' &&
  !attributes['xlink:href'] &&
  !children.some((child: Node) => contents.includes(child.tagName));

/** The engine would refuse a whole film for a part without anything to play, such as a break that nobody filled. */
export function leaveOutEmptyParts(manifest: Node) {
  manifest.children = manifest.children.filter((child: Node) => !isEmpty(child));
}
