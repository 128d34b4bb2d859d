import { isFireTV, isXbox } from '../../../foundation/identity';

/**
 * Whether a purchase on this device can end the plan that it replaces. The billing stores of Fire TV
 * and Xbox don't support this, so the viewer would have to pay for both plans.
 */
export const canReplacePlans = !isFireTV && !isXbox;
