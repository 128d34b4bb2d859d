// Inline only the image of the loading indicator, which is displayed first. Other inlined images would
// make the script larger, so that the indicator appears later.
import card from '../../assets/images/card-dummy.png?no-inline';
import ring from '../../assets/images/loader.png?inline';
import playlist from '../../assets/images/playlist-dummy.png?no-inline';
import poster from '../../assets/images/poster-thumbnail.png?no-inline';
import blueCorner from '../../assets/images/profile-placeholder-blue.png?no-inline';
import redCorner from '../../assets/images/profile-placeholder-red.png?no-inline';
import section from '../../assets/images/section-thumbnail.png?no-inline';
import type { ImageSource } from './imageUrls';

const builtIn = (uri: string): ImageSource => ({ uri });

export const loader = builtIn(ring);
export const videoPlaceholder = builtIn(card);
export const playlistPlaceholder = builtIn(playlist);
export const posterPlaceholder = builtIn(poster);
export const sectionPlaceholder = builtIn(section);
/**
 * Image for a fighter without a photo who has the blue corner of the ring. `profilePlaceholderRed` is
 * for the red corner.
 */
export const profilePlaceholderBlue = builtIn(blueCorner);
export const profilePlaceholderRed = builtIn(redCorner);
