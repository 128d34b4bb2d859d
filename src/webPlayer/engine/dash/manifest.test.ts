/*
 * Runs `fixManifest` on small manifests with an empty period in varying places and checks the
 * remaining start times and total duration.
 */
import { expect, test } from 'vitest';
import { fixManifest, type Manifest } from './manifest';

const film = { AdaptationSet: [{}], duration: 20 };
const nothing = { duration: 10 };

test.each<[string, Manifest['Period'], length: number | undefined, starts: number[], end?: number]>(
  [
    ['a period between others', [film, nothing, film], 50, [0, 30], 50],
    ['the first period', [nothing, film], 30, [10], 30],
    ['the last period', [film, nothing], 30, [0], 20],
    ['a period after a live one', [{ AdaptationSet: [{}], start: 5 }, {}], undefined, [5]],
  ],
)(
  '%s is removed if it is empty, and the others keep their start times',
  (_, parts = [], length, starts, end) => {
    // `fixManifest` writes start times into the periods, and the rows share these objects, so each
    // run needs its own copies.
    const manifest: Manifest = {
      Period: parts.map((part) => ({ ...part })),
      mediaPresentationDuration: length,
    };
    fixManifest(manifest);
    // In the first row the periods start at 0, 20 and 30 seconds, so removing the middle one
    // leaves 0 and 30.
    expect(manifest.Period?.map(({ start }) => start)).toEqual(starts);
    expect(manifest.mediaPresentationDuration).toBe(end);
  },
);
