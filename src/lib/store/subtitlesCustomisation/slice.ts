import { $storage, StorageKeys } from '../../../foundation/storage';
import { creators } from '../core/actions';
import { on, reducerOf } from '../core/reducers';
import { type CaptionDisplayOptions, defaultDisplayOptions } from './options';

const action = creators('SubtitlesCustomisation');
export const SubtitlesCustomisationActions = {
  setSubtitlesCustomisation: action<CaptionDisplayOptions>('SET'),
};

/** The viewer's caption style. Each one that is set is kept on the device at once. */
export const subtitlesCustomisationReducer = reducerOf<CaptionDisplayOptions>(
  defaultDisplayOptions,
  on(SubtitlesCustomisationActions.setSubtitlesCustomisation, (_, style) => {
    $storage
      .set(StorageKeys.SUBTITLES_CUSTOMISATION, JSON.stringify(style))
      .catch((error) => console.warn('The caption style could not be kept', error));
    return { ...style };
  }),
);
