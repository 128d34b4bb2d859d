import { StyleSheet, View } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { Loader } from '../../../components/Loader';
import { HeaderLogo } from '../../../components/Logo';
import { Text } from '../../../components/Text';
import { BackPressComponent } from '../../../focus/BackPressComponent';
import { FocusKeys } from '../../../focus/focusKeys';
import { NavigationCallbackComponent } from '../../../focus/NavigationCallbackComponent';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { Styles } from '../../../foundation/theme/metrics';
import { getStore } from '../../../lib/store/core/holder';
import { editProfileActions } from '../../../lib/store/editProfile/actions';
import { useTranslate } from '../../../localisation/context';
import { BUTTON_LABELS, TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { FadeInView } from '../../../platform/FadeInView';
import { FocusView } from '../../../platform/FocusView';
import { SlidingRow } from '../../../platform/SlidingRow';
import { $authentication } from '../../../session/authentication';
import { EditType } from '../../../views/Account/profileNavigation';
import { AVATAR_SIZE } from '../ProfileAvatar';
import { CreateProfile } from './CreateProfile';
import { RenderItem } from './RenderItem';
import { useProfileChoice } from './useProfileChoice';
import { useProfileList } from './useProfileList';

const clearDrafts = () => {
  getStore()?.dispatch(editProfileActions.clearProfiles());
};

interface ProfilesErrorProps {
  /** Label key of the error message. */
  errorLabel: string;
  onRetry(): void;
}

/** The message that is displayed instead of the profiles if they can't be loaded. */
function ProfilesError({ errorLabel, onRetry }: ProfilesErrorProps) {
  const { translate } = useTranslate();
  return (
    <View role="alert" style={styles.middle}>
      <Text heading style={styles.heading}>
        {translate(errorLabel)}
      </Text>
      <Button
        focusKey={FocusKeys.ERROR_BUTTON}
        label={BUTTON_LABELS.TRY_AGAIN}
        backgroundColor={BackgroundColor.PRIMARY}
        disableZoom
        forceFocus
        onPress={onRetry}
      />
    </View>
  );
}

function Profiles({ list }: { list: ReturnType<typeof useProfileList> }) {
  const { translate } = useTranslate();
  const { pendingId, choose, cancel, edit, create } = useProfileChoice();
  return (
    <View style={styles.middle}>
      <BackPressComponent callback={cancel} />
      <Text heading style={styles.heading}>
        {translate(TRANSLATION_LABELS.WHOS_WATCHING)}
      </Text>
      <FocusView autoFocus style={styles.row}>
        <SlidingRow position={0.5} first={0} contentContainerStyle={styles.tiles}>
          {[
            ...list.profiles.map((profile, index) => (
              <RenderItem
                key={profile.profileId}
                item={profile}
                index={index}
                isPending={profile.profileId === pendingId}
                canEdit={list.canEdit}
                onPress={choose}
                onEdit={edit}
              />
            )),
            list.canCreate && (
              <CreateProfile
                key={EditType.CREATE}
                isPending={pendingId === EditType.CREATE}
                onPress={create}
              />
            ),
          ]}
        </SlidingRow>
      </FocusView>
    </View>
  );
}

/** The screen "Who's watching?", on which the viewer selects a profile. */
export function SelectProfile() {
  const list = useProfileList();
  return (
    <ScreenContainer screenName={ROUTE_NAMES.SelectProfile} testID="select-profile">
      <NavigationCallbackComponent focusCallback={clearDrafts} />
      <View style={styles.page}>
        <FadeInView>
          <HeaderLogo />
        </FadeInView>
        {list.isLoading ? (
          // Fade the loading indicator in slowly, so that it doesn't flash during short requests.
          <FadeInView style={StyleSheet.absoluteFill}>
            <Loader />
          </FadeInView>
        ) : (
          <FadeInView style={styles.content}>
            {list.errorLabel ? (
              <ProfilesError errorLabel={list.errorLabel} onRetry={list.retry} />
            ) : (
              <Profiles list={list} />
            )}
            <Button
              focusKey={FocusKeys.LOGOUT}
              label={BUTTON_LABELS.LOGOUT}
              backgroundColor={BackgroundColor.SECONDARY}
              disableZoom
              onPress={() => $authentication.logout()}
              style={styles.logout}
            />
          </FadeInView>
        )}
      </View>
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', paddingVertical: Styles.GUTTER_BIG },
  content: { flex: 1, alignSelf: 'stretch', alignItems: 'center' },
  middle: { flex: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  heading: { marginBottom: Styles.GUTTER_SMALL, textAlign: 'center' },
  row: { width: '100%' },
  tiles: {
    minWidth: '100%',
    justifyContent: 'center',
    gap: 0.15 * AVATAR_SIZE,
    paddingHorizontal: Styles.GUTTER_BIGGER,
  },
  logout: { marginBottom: 0 },
});
