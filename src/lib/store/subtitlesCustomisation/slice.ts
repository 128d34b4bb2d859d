import { $storage, StorageKeys } from '../../../foundation/storage';
import { creators } from '../core/actions';
import { on, reducerOf } from '../core/reducers';
import { type CaptionDisplayOptions, defaultDisplayOptions } from './options';

const action = creators('SubtitlesCustomisation');
export const SubtitlesCustomisationActions = {
  setSubtitlesCustomisation: action<CaptionDisplayOptions>('SET'),
};

/** Stores the viewer's caption style. Each change is also saved on the device. */
export const subtitlesCustomisationReducer = reducerOf<CaptionDisplayOptions>(
  defaultDisplayOptions,
  on(SubtitlesCustomisationActions.setSubtitlesCustomisation, (_, style) => {
    $storage
      .set(StorageKeys.SUBTITLES_CUSTOMISATION, JSON.stringify(style))
      .catch((error) => console.warn('Failed to save the caption style', error));
    return { ...style };
  }),
);
