/*
 * Renders the optional buttons that the client enables in `view.buttons`, followed by a button for
 * related videos if there are any. A table maps each button to its label and callback, so one loop
 * can render them all. A press first reports the focus key through `onLeave`, if it opens another
 * view, and then calls the client's callback.
 */
import type { NativePlayerViewProps } from '../contract';
import { ControlButton } from './ControlButton';

export interface ClientButtonsProps {
  view: NativePlayerViewProps;
  /** Called with the focus key of a button that opens another view, such as the guide. */
  onLeave(focusKey: string): void;
  onOpenVideos(): void;
}

/**
 * The optional buttons of the player. `label` is a key of `translations`, and `onPress` is the name of
 * a callback.
 */
const clientButtons = [
  {
    name: 'epg',
    focusKey: 'PLAYER_CONTROL_CALENDAR',
    icon: 'guide',
    label: 'player_epg_button',
    onPress: 'onEpgIconClick',
  },
  {
    name: 'stats',
    focusKey: 'PLAYER_CONTROL_SUBEVENTS',
    icon: 'fights',
    label: 'player_stats_button',
    onPress: 'onStatsIconClick',
  },
  {
    name: 'annotations',
    focusKey: 'PLAYER_CONTROL_ANNOTATION',
    icon: 'chapters',
    label: 'annotations',
    onPress: 'onAnnotationsButtonClick',
  },
  {
    name: 'favourite',
    focusKey: 'PLAYER_CONTROL_FAVOURITE',
    icon: 'favourite',
    label: 'favourite',
    onPress: 'onFavouriteButtonClick',
  },
  {
    name: 'watchlist',
    focusKey: 'PLAYER_CONTROL_WATCHLIST',
    icon: 'watchlist',
    label: 'watchlist',
    onPress: 'onWatchlistButtonClick',
  },
] as const;

/**
 * An entry without a truthy flag in `buttons` renders nothing. `Boolean` is needed around the
 * number of related videos, because React would display a bare 0 as text.
 */
export function ClientButtons({ view, onLeave, onOpenVideos }: ClientButtonsProps) {
  const { buttons, translations, relatedVideos } = view;
  return (
    <div>
      {clientButtons.map(
        ({ name, label, onPress, ...button }) =>
          buttons?.[name] && (
            <ControlButton
              key={name}
              {...button}
              label={translations[label]}
              isPressed={name === 'favourite' ? view.isFavourite : undefined}
              onPress={() => {
                // Report the key before the callback runs, so that it is already stored if the
                // callback replaces the player at once. The favourite button is left out, as its
                // press isn't treated as leaving.
                if (name !== 'favourite') onLeave(button.focusKey);
                view[onPress]?.();
              }}
            />
          ),
      )}
      {Boolean(relatedVideos?.items.length) && (
        <ControlButton
          focusKey="PLAYER_CONTROL_NEXT"
          icon="videos"
          label={translations.moreVideos}
          onPress={onOpenVideos}
        />
      )}
    </div>
  );
}
