import { isFireTV, isXbox } from '../../../foundation/identity';

/**
 * Whether a purchase on this device can end the plan that it replaces. The billing stores of Fire TV and
 * Xbox can't, so that the viewer would pay for both plans.
 */
export const canReplacePlans = !isFireTV && !isXbox;
