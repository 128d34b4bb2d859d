import type { Ref } from 'react';
import { View } from 'react-native';
import { Text } from '../../components/Text';
import { FocusableElement } from '../../focus/FocusableElement';
import { FocusGuide, useFocusGuideDestinationRef } from '../../focus/FocusGuide';
import { FocusKeys } from '../../focus/focusKeys';
import { UserProfileSelector } from '../../lib/store/userProfile/selectors';
import { useStore } from '../../lib/store/useStore';
import { useTranslate } from '../../localisation/context';
import { TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { resetTo } from '../../navigation/navigator';
import { STACK_NAMES } from '../../navigation/routes';
import { Picture } from '../../platform/Picture';
import { $authentication } from '../../session/authentication';
import { styles } from './styles';

/** Who is watching; a press leads back to the choice of profiles. */
export function ProfileTab({ focusRef }: { focusRef?: Ref<View> }) {
  const { data } = useStore(UserProfileSelector.getState);
  const profile = data[$authentication.profileState?.id ?? ''];
  const { translate } = useTranslate();
  const { ref, destinations } = useFocusGuideDestinationRef(focusRef);
  return (
    <View style={styles.sidebarTabFocusGuideContainer}>
      <FocusGuide destinations={destinations} style={styles.sidebarTabFocusGuide} />
      <FocusableElement
        focusKey={`${FocusKeys.SIDE_NAV_BAR}-${FocusKeys.SELECT_PROFILE}`}
        focusableRef={ref}
        onEnterPress={() => resetTo(STACK_NAMES.Profile)}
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
