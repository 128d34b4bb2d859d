interface InputDevice {
  getSupportedKeys(): { name: string }[];
  registerKey(name: string): void;
}
declare global {
  var tizen:
    | {
        application: { getCurrentApplication(): { exit(): void } };
        tvinputdevice: InputDevice;
      }
    | undefined;
}

/**
 * Requests the keys that the client needs. Without a request, Samsung televisions only report the arrow
 * keys, "select" and "back".
 */
export function requestKeys(isWanted: (name: string) => boolean) {
  try {
    const device = globalThis.tizen?.tvinputdevice;
    for (const { name } of device?.getSupportedKeys() ?? []) {
      if (isWanted(name)) device?.registerKey(name);
    }
  } catch (error) {
    console.warn('The media keys of the remote could not be registered', error);
  }
}
