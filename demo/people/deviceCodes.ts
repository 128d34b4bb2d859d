import { randomInt, randomUUID } from 'node:crypto';
import { MINUTE, SECOND } from '../core/clock';
import { HttpError } from '../core/http';
import { memoizePerWorld, type World } from '../core/world';
import { channelOf, publish } from '../families/realtime';
import type { Account } from './accounts';

const CODE_LIFETIME_MS = 270 * SECOND;
/**
 * Delay with which a television signs in after its code was entered, so that viewers can read its
 * message.
 */
const REDEEM_DELAY_MS = 1.5 * SECOND;

/**
 * A code for signing in a television. The television displays the code, and the viewer enters it on
 * another device.
 */
interface DeviceCode {
  pin: string;
  /**
   * A secret of the television that displays the code. Only this television can sign in with the code.
   */
  anchor: string;
  validUntil: number;
  enteredBy?: Account;
}

const codesOf = memoizePerWorld(() => new Map<string, DeviceCode>());

function validCodesOf(world: World) {
  const codes = codesOf({ world });
  for (const { pin, validUntil } of codes.values()) {
    if (validUntil <= world.clock.now()) codes.delete(pin);
  }
  return codes;
}

function createUnusedPin(codes: Map<string, DeviceCode>): string {
  const pin = String(randomInt(1_000_000)).padStart(6, '0');
  return codes.has(pin) ? createUnusedPin(codes) : pin;
}

export function createDeviceCode(world: World) {
  const codes = validCodesOf(world);
  const code = {
    pin: createUnusedPin(codes),
    anchor: randomUUID(),
    validUntil: world.clock.now() + CODE_LIFETIME_MS,
  };
  codes.set(code.pin, code);
  return code;
}

/**
 * Assigns a code to the account of the viewer who has entered it, and notifies the television, which
 * then signs in.
 */
export function enterDeviceCode(world: World, pin: string, account: Account) {
  const code = validCodesOf(world).get(pin);
  if (!code || code.enteredBy) throw new HttpError(404, 'altAuthIncorrectPin');
  code.enteredBy = account;
  code.validUntil = world.clock.now() + MINUTE;
  const message = JSON.stringify({ status: 'connected', redeemInMillis: REDEEM_DELAY_MS });
  publish(world, `${channelOf('pinLogin')}-${code.anchor}`, message);
}

/** Returns the account whose viewer has entered the code. A code can be redeemed once. */
export function redeemDeviceCode(world: World, pin: string, anchor: string): Account {
  const codes = validCodesOf(world);
  const code = codes.get(pin);
  if (code?.anchor !== anchor || !code.enteredBy) throw new HttpError(404, 'altAuthIncorrectPin');
  codes.delete(pin);
  return code.enteredBy;
}
