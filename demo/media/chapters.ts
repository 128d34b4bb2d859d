import type { Video } from '../catalogue/model';
import { type Clip, clipFor, clips } from './clips';

const titles = [
  'A Change of Plan',
  'The Long Way Round',
  'What the Neighbours Saw',
  'Salt & Iron',
  'Nobody Says a Word',
  'The Offer',
  'Weather Coming In',
  'Old Friends',
  'Half Past Midnight',
  'The Quiet Room',
  'One More Time',
  'No Way Back',
  'A Light Left On',
  'The Turn',
  'Everything but the Truth',
  'The Last Mile',
  'A Door Stands Open',
];

export interface Chapter {
  title: string;
  /** Start of the chapter, in seconds. */
  from: number;
  clip: Clip;
}

const CHAPTER_MINUTES = 9;

/**
 * Returns the chapters of a video, each about nine minutes long. Every second chapter plays another
 * clip, so that neighbouring chapters look different.
 */
export function chaptersOf(video: Video): Chapter[] {
  const { id, minutes } = video;
  const count = Math.max(Math.round(minutes / CHAPTER_MINUTES), 1);
  const mainClip = clipFor(video);
  return Array.from({ length: count }, (_, index) => {
    const offset = index % 2 ? 1 + (((index - 1) / 2) % (clips.length - 1)) : 0;
    return {
      title: index === 0 ? 'Opening' : (titles[(id + index) % titles.length] ?? ''),
      from: Math.round((index * minutes) / count) * 60,
      clip: clips[(clips.indexOf(mainClip) + offset) % clips.length] ?? mainClip,
    };
  });
}
