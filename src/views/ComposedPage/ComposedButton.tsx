import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useState } from 'react';
import { Icon } from '../../components/icons/Icon';
import { IconName } from '../../components/icons/iconNames';
import { FocusableElement } from '../../focus/FocusableElement';
import type { ValueOf } from '../../foundation/sameNames';
import type { Id } from '../../lib/store/content/model';
import { ContentSelectors } from '../../lib/store/content/selectors';
import { EContentType } from '../../lib/store/content/vocabulary';
import { useStore } from '../../lib/store/useStore';
import { useTranslate } from '../../localisation/context';
import { BUTTON_LABELS } from '../../localisation/labelKeys';
import { PulseView } from '../../platform/PulseView';
import { textOf } from '../../uikit/attributes';
import { Button } from '../../uikit/components/Button/Button';
import { getTextColor } from '../../uikit/components/Button/utils';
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

interface Look {
  focusKey: string;
  text?: string;
  type: ValueOf<typeof ButtonType>;
  icon?: IconName;
}

/** On an outdated page a press waits, unless the viewer goes on before it is known what the button does. */
function usePatientPress(onPress: () => void) {
  const { isOutdated } = useContext(ComposedPageContext);
  const [isPressed, setPressed] = useState(false);
  const press = useEffectEvent(onPress);
  const isDue = isPressed && !isOutdated;
  useEffect(() => {
    if (!isDue) return;
    setPressed(false);
    press();
  }, [isDue]);
  return { isWaiting: isPressed && !isDue, setPressed };
}

function Pressable({ focusKey, text, type, icon, onPress }: Look & { onPress: () => void }) {
  const { isWaiting, setPressed } = usePatientPress(onPress);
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
                  fill={getTextColor(tvKitTheme, type, focused)}
                />
              )
            }
          />
        </PulseView>
      )}
    </FocusableElement>
  );
}

/** What the service describes may be older than what the viewer has chosen since. */
function FavouriteButton({ id, ...look }: Look & { id: Id }) {
  const film = useStore((state) => ContentSelectors.getContent(state, id, EContentType.VOD));
  const setAsFavourite = useFavourite(film);
  const { translate } = useTranslate();
  const [label, icon] = film?.favourite
    ? [BUTTON_LABELS.REMOVE_FROM_FAVOURITES, IconName.FAVOURITE_ACTIVE]
    : [BUTTON_LABELS.ADD_TO_FAVOURITES, IconName.FAVOURITE];
  return (
    <Pressable
      {...look}
      icon={look.icon && icon}
      text={translate(label)}
      onPress={setAsFavourite}
    />
  );
}

/** A button of a described page. */
export function ComposedButton({ context, action, ...attributes }: ElementProps) {
  const page = useContext(ComposedPageContext);
  const navigation = useContext(NavigationContext);
  const { openOverlay } = useOverlay();
  const { type: actionType, data: given } = (action ?? {}) as ButtonAction;
  const data = given ?? {};
  const look = {
    focusKey: `${context.key}-${page.type}-${actionType}`,
    text: textOf(attributes.text),
    type: Object.values(ButtonType).find((type) => type === attributes.type) ?? ButtonType.PRIMARY,
    icon: icons.get(attributes.icon),
  };

  if (actionType === ButtonActionTypes.FAVOURITES) {
    // The number of a playlist or a season may be that of some film, too.
    if (page.type !== ComposedPageType.VOD || page.id === null) return null;
    return <FavouriteButton id={page.id} {...look} />;
  }
  const rule = buttonActions.get(actionType);
  if (!rule?.isPossible(page, data)) return null;
  const open: typeof openOverlay = (route, payload) =>
    openOverlay(route, { ...payload, navigation });
  return <Pressable {...look} onPress={() => rule.press(page, data, open)} />;
}
