import { BaseSequencer, type TestSpecification } from 'vitest/node';

const isJourney = ({ moduleId }: TestSpecification) => moduleId.includes('/test/journeys/');

/** Begins with the journeys: the last of them would run on alone when all others are done. */
export class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]) {
    const sorted = await super.sort(files);
    return sorted.toSorted((one, other) => Number(isJourney(other)) - Number(isJourney(one)));
  }
}
