import shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import { getKeyFromValue } from '../../../foundation/values';
import { ErrorTypes } from '../core/constants';
import { errorToString } from '../core/tools';
import type { PlayerError } from '../core/types';
import type { EngineError } from './engine';

const { Category, Code, Severity } = shaka.util.Error;

export const isFatal = ({ severity }: EngineError) => severity === Severity.CRITICAL;
export const isDrmError = ({ category }: EngineError) => category === Category.DRM;
/** Whether loading was cancelled, because another source was requested or the player was closed. */
export const isCancelled = ({ code }: EngineError) =>
  [Code.LOAD_INTERRUPTED, Code.OPERATION_ABORTED, Code.OBJECT_DESTROYED].includes(code);

/**
 * Describes an error in words, such as "license request failed: bad http status 500". Shaka Player
 * itself provides only error codes.
 */
function describe(error: unknown): string {
  if (!(error instanceof shaka.util.Error)) return errorToString(error);
  const { code, data } = error;
  const name = getKeyFromValue(Code, code)?.toLowerCase().replaceAll('_', ' ') ?? `error ${code}`;
  if (code === Code.BAD_HTTP_STATUS) return `${name} ${data[1]}`;
  const cause = data.find((item: unknown) => item instanceof shaka.util.Error);
  return cause ? `${name}: ${describe(cause)}` : name;
}

export function toPlayerError(error: EngineError, hasManifest: boolean): PlayerError {
  const types = {
    [Category.MANIFEST]: ErrorTypes.TOTAL_FAILURE,
    [Category.NETWORK]: hasManifest ? ErrorTypes.SOURCE_ERROR : ErrorTypes.TOTAL_FAILURE,
  };
  const type = types[error.category as keyof typeof types] ?? ErrorTypes.UNKNOWN;
  return { type, message: describe(error) };
}
