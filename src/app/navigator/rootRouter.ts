import {
  type NavigationState,
  type ParamListBase,
  type Router,
  StackRouter,
  type StackRouterOptions,
} from '@react-navigation/native';
import { STACK_NAMES } from '../../navigation/routes';

const isOnSplash = ({ routes, index }: { routes: readonly { name: string }[]; index?: number }) =>
  routes[index ?? routes.length - 1]?.name === STACK_NAMES.Splash;

const stepsBack = ['GO_BACK', 'POP', 'POP_TO_TOP'];

/** A stack that never shows the splash again: nothing leads back to it. */
export function rootRouter(options: StackRouterOptions) {
  const stack = StackRouter(options);
  const router: typeof stack = {
    ...stack,
    getStateForAction(state, action, given) {
      const next = stack.getStateForAction(state, action, given);
      if (!next || !isOnSplash(next)) return next;
      // Whoever asks whether going back is possible must hear that it is not.
      return stepsBack.includes(action.type) ? null : state;
    },
  };
  return router as Router<
    NavigationState<ParamListBase>,
    Parameters<typeof stack.getStateForAction>[1]
  >;
}
