import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { showAlert } from '../../../alerts/showAlert';
import { showNotice } from '../../../alerts/showNotice';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { Loader } from '../../../components/Loader';
import { Text } from '../../../components/Text';
import { BackPressComponent } from '../../../focus/BackPressComponent';
import { setFocus } from '../../../focus/registry';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { getSourceUriWithDimension } from '../../../foundation/theme/imageUrls';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import { TRANSLATION_LABELS as LABELS } from '../../../localisation/labelKeys';
import { translate } from '../../../localisation/service';
import { navigate } from '../../../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../../../navigation/routes';
import { FocusView } from '../../../platform/FocusView';
import { Picture } from '../../../platform/Picture';
import { type EditProfileParams, EditType } from '../../../views/Account/profileTypes';
import { ProfileRow } from './ProfileRow';
import {
  type ChoiceField,
  fieldsOf,
  InputType,
  type ProfileField,
  profileOptionKeyOf,
} from './profileFields';
import { SlideoutOverlay } from './SlideoutOverlay';
import { useEditProfile } from './useEditProfile';

const AVATAR_SIZE = em(15);

const askToDelete = (name: string, remove: () => void) =>
  showAlert({
    title: LABELS.DELETE_PROFILE_TITLE,
    translatedSubTitle: `${name}\n${translate(LABELS.DELETE_PROFILE_DESCRIPTION)}`,
    buttons: [
      { text: LABELS.YES, dismissAlert: true, onPress: remove },
      { text: LABELS.NO, dismissAlert: true },
    ],
  });

/** What is known of a viewer, to be changed; or to be said first, of a new one. */
export function EditProfile({ id, editType }: EditProfileParams) {
  const { profile, isUnknown, isBusy, change, save, remove } = useEditProfile(id);
  const [open, setOpen] = useState<ChoiceField>();
  const { translate } = useTranslate();
  const isNew = editType === EditType.CREATE;

  function press(field: ProfileField) {
    if (isBusy) return;
    if (field.type === InputType.DELETE) askToDelete(profile.displayName, remove);
    else if (field.type !== InputType.SLIDE_OUT) {
      navigate(STACK_NAMES.Profile, { screen: ROUTE_NAMES.AvatarSelection, params: { id } });
    } else if (field.isFixed?.(profile)) showNotice(field.label, LABELS.MAIN_PROFILE_DESCRIPTION);
    else setOpen(field);
  }

  return (
    <ScreenContainer screenName={ROUTE_NAMES.EditProfile}>
      {isUnknown ? (
        <Loader />
      ) : (
        <View style={styles.page}>
          <FocusView autoFocus style={styles.rows}>
            <Text heading>{translate(isNew ? LABELS.CREATE_PROFILE : LABELS.EDIT_PROFILE)}</Text>
            {fieldsOf(profile).map((field) => (
              <ProfileRow
                key={field.label}
                {...{ field, profile, change }}
                isLocked={isBusy}
                onPress={press}
              />
            ))}
          </FocusView>
          {/* As high as the rows, so that an arrow leads here from each of them. */}
          <FocusView autoFocus style={styles.side}>
            <Picture
              source={getSourceUriWithDimension(profile.avatar, AVATAR_SIZE, AVATAR_SIZE).uri}
              style={styles.avatar}
            />
            <Button
              focusKey="SAVE_PROFILE"
              label={isNew ? LABELS.CREATE_PROFILE : LABELS.SAVE_PROFILE}
              backgroundColor={BackgroundColor.PRIMARY}
              loading={isBusy}
              onPress={save}
              style={styles.button}
              textStyle={styles.save}
            />
          </FocusView>
        </View>
      )}
      {/* Who leaves would never know whether it was saved. */}
      {isBusy && <BackPressComponent callback={() => true} />}
      {open && (
        <SlideoutOverlay
          header={open.header}
          options={open.getOptions()}
          held={open.getHeld(profile)}
          onEnterPress={(value) => change(open.changeTo(value))}
          closeOverlay={() => {
            setOpen(undefined);
            setFocus(profileOptionKeyOf(open.label));
          }}
        />
      )}
    </ScreenContainer>
  );
}

const { DARK_GREY_COLOR } = getTheme();

const styles = StyleSheet.create({
  page: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Styles.GUTTER_LARGER,
    paddingHorizontal: Styles.GUTTER_BIGGER,
  },
  rows: { flexShrink: 1, width: em(38), gap: Styles.GUTTER_SMALLER },
  side: {
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Styles.GUTTER_BIG,
    width: AVATAR_SIZE,
  },
  avatar: {
    width: AVATAR_SIZE,
    height: AVATAR_SIZE,
    borderRadius: AVATAR_SIZE / 2,
    backgroundColor: DARK_GREY_COLOR,
  },
  // A long text has further lines.
  button: {
    width: AVATAR_SIZE,
    height: 'auto',
    minHeight: Styles.BUTTON_HEIGHT,
    paddingVertical: Styles.PADDING_SMALLEST,
  },
  save: { flexShrink: 1 },
});
