/*
 * Keeps the choice of a profile, its editing and the avatar selection in one stack, so a covered
 * screen stays mounted until the viewer returns to it.
 */
import { ROUTE_NAMES } from '../../navigation/routes';
import { createStackNavigator } from './StackNavigator';
import { AvatarSelection, EditProfile, SelectProfile } from './screens';

const Stack = createStackNavigator();

export const ProfileStack = () => (
  <Stack.Navigator>
    <Stack.Screen name={ROUTE_NAMES.SelectProfile} component={SelectProfile} />
    <Stack.Screen name={ROUTE_NAMES.EditProfile} component={EditProfile} />
    <Stack.Screen name={ROUTE_NAMES.AvatarSelection} component={AvatarSelection} />
  </Stack.Navigator>
);
