import {
  type NavigationState,
  type ParamListBase,
  type Router,
  StackRouter,
  type StackRouterOptions,
} from '@react-navigation/native';
import { STACK_NAMES } from '../../navigation/routes';
import { isUpgradeDue } from '../version';

interface Routes {
  routes: readonly { name: string; params?: object }[];
  index?: number;
}

const sceneOf = ({ routes, index }: Routes) => routes[index ?? routes.length - 1]?.name;

/** Whether nothing but alerts lies over the forced upgrade. */
const showsUpgrade = ({ routes, index = routes.length - 1 }: Routes) =>
  routes.slice(0, index + 1).findLast(({ name }) => name !== STACK_NAMES.Alert)?.name ===
  STACK_NAMES.Upgrade;

/**
 * What may be displayed above "Who's watching?", beside the player for a video that a link opens.
 * Everything else waits for the answer, in the parameters of the question.
 */
const aboveQuestion: string[] = [
  STACK_NAMES.Authentication,
  STACK_NAMES.Alert,
  STACK_NAMES.Upgrade,
];

const isPlayer = ({ name }: { name: string }) => name === STACK_NAMES.VideoPlayer;

const stepsBack = ['GO_BACK', 'POP', 'POP_TO_TOP'];

/**
 * A stack that never shows the splash again, where every way leads to a forced upgrade once it is due,
 * none but an alert away from it, and none past the question "Who's watching?".
 */
export function rootRouter(options: StackRouterOptions) {
  const stack = StackRouter(options);
  const router: typeof stack = {
    ...stack,
    getStateForAction(state, action, given) {
      const isStepBack = stepsBack.includes(action.type);
      // Whoever asks whether going back is possible must hear that it is not.
      if (isStepBack && sceneOf(state) === STACK_NAMES.Upgrade) return null;
      const next = stack.getStateForAction(state, action, given);
      if (!next) return next;
      const upgrade = state.routes.find(({ name }) => name === STACK_NAMES.Upgrade);
      if (!showsUpgrade(next)) {
        if (upgrade) return stack.getStateForRouteFocus(state, upgrade.key);
        if (isUpgradeDue()) return { routes: [{ name: STACK_NAMES.Upgrade }] };
      }
      const below = next.routes.findIndex(({ name }) => name === STACK_NAMES.Profile);
      const above = below < 0 ? [] : next.routes.slice(below + 1);
      // A link opens its video by a reset, once it is known that the last viewer needs no PIN.
      const isLinked = action.type === 'RESET' || state.routes.some(isPlayer);
      const waiting = above.filter(({ name }) => !aboveQuestion.includes(name));
      const wanted = waiting.find((route) => !isLinked || !isPlayer(route));
      if (wanted) {
        const params = { wanted: { stackName: wanted.name, params: wanted.params } };
        const question = { ...next.routes[below], params };
        const routes = [...next.routes.slice(0, below), question];
        return { ...next, routes, index: below } as typeof next;
      }
      if (sceneOf(next) !== STACK_NAMES.Splash) return next;
      return isStepBack ? null : state;
    },
  };
  return router as Router<
    NavigationState<ParamListBase>,
    Parameters<typeof stack.getStateForAction>[1]
  >;
}
