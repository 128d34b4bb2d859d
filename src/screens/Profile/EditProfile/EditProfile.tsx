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

/** The screen on which the viewer edits a profile or creates one. */
export function EditProfile({ id, editType }: EditProfileParams) {
  const { profile, isUnknown, isBusy, change, save, remove } = useEditProfile(id);
  const [openField, setOpenField] = useState<ChoiceField>();
  const { translate } = useTranslate();
  const isNew = editType === EditType.CREATE;

  function handlePress(field: ProfileField) {
    if (isBusy) return;
    if (field.type === InputType.DELETE) remove();
    else if (field.type !== InputType.SLIDE_OUT) {
      navigate(STACK_NAMES.Profile, { screen: ROUTE_NAMES.AvatarSelection, params: { id } });
    } else if (field.isFixed?.(profile)) showNotice(field.label, LABELS.MAIN_PROFILE_DESCRIPTION);
    else setOpenField(field);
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
                onPress={handlePress}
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
      {/* Ignore the back key while a request is pending. Otherwise, the viewer could leave the editor
          and not notice that the request has failed. */}
      {isBusy && <BackPressComponent callback={() => true} />}
      {openField && (
        <SlideoutOverlay
          header={openField.header}
          options={openField.getOptions()}
          currentValue={openField.getValue(profile)}
          onEnterPress={(value) => change(openField.createChange(value))}
          closeOverlay={() => {
            setOpenField(undefined);
            setFocus(profileOptionKeyOf(openField.label));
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
