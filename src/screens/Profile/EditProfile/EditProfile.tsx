import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { showNotice } from '../../../alerts/showNotice';
import { Loader } from '../../../components/Loader';
import { Text } from '../../../components/Text';
import { BackPressComponent } from '../../../focus/BackPressComponent';
import { setFocus } from '../../../focus/registry';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { em, Styles } from '../../../foundation/theme/metrics';
import { useTranslate } from '../../../localisation/context';
import { TRANSLATION_LABELS as LABELS } from '../../../localisation/labelKeys';
import { navigate } from '../../../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../../../navigation/routes';
import { FocusView } from '../../../platform/FocusView';
import { type EditProfileParams, EditType } from '../../../views/Account/profileNavigation';
import { ProfileRow } from './ProfileRow';
import {
  type ChoiceField,
  fieldsOf,
  InputType,
  type ProfileField,
  profileOptionKeyOf,
} from './profileFields';
import { SaveProfile } from './SaveProfile';
import { SlideoutOverlay } from './SlideoutOverlay';
import { useEditProfile } from './useEditProfile';

/** What is known of a viewer, to be changed; or to be said first, of a new one. */
export function EditProfile({ id, editType }: EditProfileParams) {
  const { profile, isUnknown, isBusy, change, save, remove } = useEditProfile(id);
  const [open, setOpen] = useState<ChoiceField>();
  const { translate } = useTranslate();
  const isNew = editType === EditType.CREATE;

  function press(field: ProfileField) {
    if (isBusy) return;
    if (field.type === InputType.DELETE) remove();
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
          <SaveProfile
            avatar={profile.avatar}
            label={isNew ? LABELS.CREATE_PROFILE : LABELS.SAVE_PROFILE}
            isBusy={isBusy}
            onPress={save}
          />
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
});
