import {
  type NavigationState,
  type ParamListBase,
  type Router,
  StackRouter,
  type StackRouterOptions,
} from '@react-navigation/native';
import { STACK_NAMES } from '../../navigation/routes';

const sceneOf = ({ routes, index }: { routes: readonly { name: string }[]; index?: number }) =>
  routes[index ?? routes.length - 1]?.name;

const stepsBack = ['GO_BACK', 'POP', 'POP_TO_TOP'];

/** A stack that never shows the splash again, and that no step back leads past a forced upgrade. */
export function rootRouter(options: StackRouterOptions) {
  const stack = StackRouter(options);
  const router: typeof stack = {
    ...stack,
    getStateForAction(state, action, given) {
      const isStepBack = stepsBack.includes(action.type);
      // Whoever asks whether going back is possible must hear that it is not.
      if (isStepBack && sceneOf(state) === STACK_NAMES.Upgrade) return null;
      const next = stack.getStateForAction(state, action, given);
      if (!next || sceneOf(next) !== STACK_NAMES.Splash) return next;
      return isStepBack ? null : state;
    },
  };
  return router as Router<
    NavigationState<ParamListBase>,
    Parameters<typeof stack.getStateForAction>[1]
  >;
}
