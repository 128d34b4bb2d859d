import { randomInt, randomUUID } from 'node:crypto';
import { MINUTE, SECOND } from '../core/clock';
import { HttpError } from '../core/http';
import { memoizePerWorld, type World } from '../core/world';
import { channelOf, publish } from '../families/realtime';
import type { Account } from './accounts';

const VALID_FOR = 270 * SECOND;
/** Long enough to read that the television is being signed in. */
const REDEEM_AFTER = 1.5 * SECOND;

/** A code that a television shows until somebody enters it on another device. */
interface DeviceCode {
  pin: string;
  /** Known to the television alone: it names its channel and redeems the code. */
  anchor: string;
  validUntil: number;
  enteredBy?: Account;
}

const codesOf = memoizePerWorld(() => new Map<string, DeviceCode>());

function validCodes(world: World) {
  const codes = codesOf({ world });
  for (const { pin, validUntil } of codes.values()) {
    if (validUntil <= world.clock.now()) codes.delete(pin);
  }
  return codes;
}

function unusedPin(codes: Map<string, DeviceCode>): string {
  const pin = String(randomInt(1_000_000)).padStart(6, '0');
  return codes.has(pin) ? unusedPin(codes) : pin;
}

export function newDeviceCode(world: World) {
  const codes = validCodes(world);
  const code = {
    pin: unusedPin(codes),
    anchor: randomUUID(),
    validUntil: world.clock.now() + VALID_FOR,
  };
  codes.set(code.pin, code);
  return code;
}

/** Somebody typed the code: the television with it hears that it may sign in as this account. */
export function enterDeviceCode(world: World, pin: string, account: Account) {
  const code = validCodes(world).get(pin);
  if (!code || code.enteredBy) throw new HttpError(404, 'altAuthIncorrectPin');
  code.enteredBy = account;
  code.validUntil = world.clock.now() + MINUTE;
  const message = JSON.stringify({ status: 'connected', redeemInMillis: REDEEM_AFTER });
  publish(world, `${channelOf('pinLogin')}-${code.anchor}`, message);
}

/** Gives the television the account that its code was entered for, once. */
export function redeemDeviceCode(world: World, pin: string, anchor: string): Account {
  const codes = validCodes(world);
  const code = codes.get(pin);
  if (code?.anchor !== anchor || !code.enteredBy) throw new HttpError(404, 'altAuthIncorrectPin');
  codes.delete(pin);
  return code.enteredBy;
}
