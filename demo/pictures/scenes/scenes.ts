/*
 * Maps each scene name of the `Art` type to the function that paints it, so a caller can look up
 * the painter and hand it a `SceneContext`.
 */
import type { Art } from '../../catalogue/model';
import type { SceneContext } from '../scenery';
import { arena } from './arena/arena';
import { city } from './city';
import { clouds } from './clouds';
import { desert } from './desert';
import { forest } from './forest';
import { glassworks } from './glassworks';
import { kitchen } from './kitchen';
import { mountains } from './mountains';
import { road } from './road';
import { sea } from './sea';
import { space } from './space';
import { stage } from './stage';
import { studio } from './studio';
import { village } from './village';

/**
 * The `Record` type makes the compiler reject a missing or unknown name.
 */
export const scenes: Record<Art['scene'], (context: SceneContext) => void> = {
  mountains,
  sea,
  desert,
  forest,
  city,
  village,
  clouds,
  space,
  arena,
  road,
  stage,
  kitchen,
  studio,
  glassworks,
};
