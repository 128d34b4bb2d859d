/*
 * Puts sign-in and password recovery in one stack, which starts at the login screen, its first
 * entry, unless another route is requested.
 */
import { ROUTE_NAMES } from '../../navigation/routes';
import { createStackNavigator } from './StackNavigator';
import { ForgotPassword, MultiLoginContainer } from './screens';

const Stack = createStackNavigator();

export const AuthenticationStack = () => (
  <Stack.Navigator>
    <Stack.Screen name={ROUTE_NAMES.Login} component={MultiLoginContainer} />
    <Stack.Screen name={ROUTE_NAMES.ForgotPassword} component={ForgotPassword} />
  </Stack.Navigator>
);
