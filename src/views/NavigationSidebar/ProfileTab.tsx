import { type Ref, useEffect } from 'react';
import { View } from 'react-native';
import { Text } from '../../components/Text';
import { FocusableElement } from '../../focus/FocusableElement';
import { FocusGuide, useFocusGuideDestinationRef } from '../../focus/FocusGuide';
import { FocusKeys } from '../../focus/focusKeys';
import { AuthenticationSelectors } from '../../lib/store/authentication/selectors';
import { getStore } from '../../lib/store/core/holder';
import { UserProfileActions } from '../../lib/store/userProfile/actions';
import { UserProfileSelector } from '../../lib/store/userProfile/selectors';
import { useStore } from '../../lib/store/useStore';
import { useTranslate } from '../../localisation/context';
import { TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { navigate } from '../../navigation/navigator';
import { STACK_NAMES } from '../../navigation/routes';
import { Picture } from '../../platform/Picture';
import { styles } from './styles';

/** Returns the current profile. If the store doesn't have the profile yet, requests it. */
function useCurrentProfile() {
  const id = useStore(AuthenticationSelectors.getSessionUser)?.pro?.id;
  const profile = useStore(UserProfileSelector.getCurrentUserProfile);
  const isKnown = profile !== undefined;
  useEffect(() => {
    if (id && !isKnown) getStore()?.dispatch(UserProfileActions.fetchProfileRequest({ id }));
  }, [id, isKnown]);
  return profile;
}

/** A tab with the current profile. A press opens the choice of profiles. */
export function ProfileTab({ focusRef }: { focusRef?: Ref<View> }) {
  const profile = useCurrentProfile();
  const { translate } = useTranslate();
  const { ref, destinations } = useFocusGuideDestinationRef(focusRef);
  return (
    <View style={styles.sidebarTabFocusGuideContainer}>
      <FocusGuide destinations={destinations} style={styles.sidebarTabFocusGuide} />
      <FocusableElement
        focusKey={`${FocusKeys.SIDE_NAV_BAR}-${FocusKeys.SELECT_PROFILE}`}
        focusableRef={ref}
        onEnterPress={() => navigate(STACK_NAMES.Profile)}
        disableZoom
      >
        {(focused) => (
          <View
            style={[
              styles.sidebarTabContainer,
              focused && styles.sidebarProfileTabContainerFocused,
            ]}
          >
            <View style={styles.iconContainer}>
              {profile && <Picture source={profile.avatar} style={styles.profileImage} />}
            </View>
            <View style={styles.profileTextContainer}>
              <Text numberOfLines={1} style={styles.profileName}>
                {profile?.displayName}
              </Text>
              <Text numberOfLines={1}>{translate(TRANSLATION_LABELS.SELECT_PROFILE)}</Text>
            </View>
          </View>
        )}
      </FocusableElement>
    </View>
  );
}
