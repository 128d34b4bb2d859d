import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useState } from 'react';
import { Icon } from '../../components/icons/Icon';
import { IconName } from '../../components/icons/iconNames';
import { FocusableElement } from '../../focus/FocusableElement';
import type { ValueOf } from '../../foundation/stringEnum';
import type { Id } from '../../lib/store/content/model';
import { isContentLive } from '../../lib/store/content/predicates';
import { ContentSelectors } from '../../lib/store/content/selectors';
import { EContentType } from '../../lib/store/content/vocabulary';
import { useStore } from '../../lib/store/useStore';
import { useTranslate } from '../../localisation/context';
import { BUTTON_LABELS } from '../../localisation/labelKeys';
import { PulseView } from '../../platform/PulseView';
import { textOf } from '../../uikit/attributes';
import { Button } from '../../uikit/components/Button/Button';
import { getTextColor, withVisibleFocus } from '../../uikit/components/Button/utils';
import type { ElementProps } from '../../uikit/PageManager';
import { ButtonType } from '../../uikit/theme';
import { useOverlay } from '../Overlay/OverlayContext';
import { useFavourite } from '../Video/useFavourite';
import { type ButtonAction, ButtonActionTypes, buttonActions } from './buttonActions';
import { ComposedNavigationWrapped } from './ComposedNavigationWrapped';
import { ComposedPageContext, ComposedPageType } from './ComposedPageContext';
import { tvKitTheme } from './tvKitTheme';

const icons = new Map<unknown, IconName>([
  ['favourite', IconName.FAVOURITE],
  ['play', IconName.PLAY],
  ['restart', IconName.RESTART],
  ['resume', IconName.PLAY],
  ['watchlist', IconName.WATCHLIST_ADD],
]);

interface ButtonProps {
  focusKey: string;
  text?: string;
  type: ValueOf<typeof ButtonType>;
  icon?: IconName;
}

/**
 * Delays a press while the page is being loaded again, because the button may get another action. Drops
 * the press if the focus leaves the button in the meantime.
 */
function useDelayedPress(onPress: () => void) {
  const { isOutdated } = useContext(ComposedPageContext);
  const [isPressed, setPressed] = useState(false);
  const press = useEffectEvent(onPress);
  const isReady = isPressed && !isOutdated;
  useEffect(() => {
    if (!isReady) return;
    setPressed(false);
    press();
  }, [isReady]);
  return { isWaiting: isPressed && !isReady, setPressed };
}

function Pressable({ focusKey, text, type, icon, onPress }: ButtonProps & { onPress: () => void }) {
  const { isWaiting, setPressed } = useDelayedPress(onPress);
  const { primaryCtaFontSize: size } = tvKitTheme;
  return (
    <FocusableElement
      focusKey={focusKey}
      accessibilityLabel={text}
      onEnterPress={() => setPressed(true)}
      onFocusChange={(focused) => !focused && setPressed(false)}
    >
      {(focused) => (
        <PulseView isStill={!isWaiting}>
          <Button
            text={text}
            type={type}
            focused={focused}
            navigationWrapper={ComposedNavigationWrapped}
            beforeElement={
              icon && (
                <Icon
                  name={icon}
                  width={size}
                  height={size}
                  fill={getTextColor(withVisibleFocus(tvKitTheme), type, focused)}
                />
              )
            }
          />
        </PulseView>
      )}
    </FocusableElement>
  );
}

/**
 * A button that adds a film to the favourites or removes it. Its label depends on the store, because
 * the page that the service has sent may be older than the viewer's latest change.
 */
function FavouriteButton({ id, ...buttonProps }: ButtonProps & { id: Id }) {
  const video = useStore((state) => ContentSelectors.getContent(state, id, EContentType.VOD));
  const toggleFavourite = useFavourite(video);
  const { translate } = useTranslate();
  const [label, icon] = video?.favourite
    ? [BUTTON_LABELS.REMOVE_FROM_FAVOURITES, IconName.FAVOURITE_ACTIVE]
    : [BUTTON_LABELS.ADD_TO_FAVOURITES, IconName.FAVOURITE];
  return (
    <Pressable
      {...buttonProps}
      icon={buttonProps.icon && icon}
      text={translate(label)}
      onPress={toggleFavourite}
    />
  );
}

/** A button on a page that the service describes. Renders nothing if the action isn't available. */
export function ComposedButton({ context, action, ...attributes }: ElementProps) {
  const page = useContext(ComposedPageContext);
  const navigation = useContext(NavigationContext);
  const { openOverlay } = useOverlay();
  const { type: actionType, data: actionData } = (action ?? {}) as ButtonAction;
  const data = actionData ?? {};
  const buttonProps = {
    focusKey: `${context.key}-${page.type}-${actionType}`,
    text: textOf(attributes.text),
    type: Object.values(ButtonType).find((type) => type === attributes.type) ?? ButtonType.PRIMARY,
    icon: icons.get(attributes.icon),
  };

  if (actionType === ButtonActionTypes.FAVOURITES) {
    // Display the button for films only. On other pages, `id` belongs to a live event, a playlist or a
    // season, and a film may have the same id.
    const isFilm = page.type === ComposedPageType.VOD && !isContentLive({ type: page.videoType });
    if (!isFilm || page.id === null) return null;
    return <FavouriteButton id={page.id} {...buttonProps} />;
  }
  const definition = buttonActions.get(actionType);
  if (!definition?.isAvailable(page, data)) return null;
  const openFromPage: typeof openOverlay = (route, payload) =>
    openOverlay(route, { ...payload, navigation });
  return <Pressable {...buttonProps} onPress={() => definition.press(page, data, openFromPage)} />;
}
